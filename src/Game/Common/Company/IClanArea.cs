namespace BrindleCove.Game.Common.Company;

/// <summary>The way into the player's clan.</summary>
public interface IClanArea
{
    /// <summary>How he stands with those who could help him.</summary>
    ClanHelpState HelpState { get; }

    /// <summary>Opens the clan, or the way to one, or says why that can't be now.</summary>
    /// <param name="forceChatTab">He wants to talk to its members.</param>
    void OnButtonClicked(bool forceChatTab);
}

/// <param name="Stage">What he could do next.</param>
/// <param name="UnlockLevel">Before this level there are no clans.</param>
public readonly record struct ClanHelpState(ClanHelpStage Stage, int UnlockLevel);

public enum ClanHelpStage
{
    TooEarly,
    Alone,
    CanAsk,
    HasAsked,
}
