namespace BrindleCove.Game.Common.Company;

/// <summary>The way into the player's clan.</summary>
public interface IClanArea
{
    /// <summary>How they stand with those who could help them.</summary>
    ClanHelpStage HelpStage { get; }

    /// <summary>They are old enough for clubs or races, whether they want them or not: see <see cref="CompanySwitch"/>.</summary>
    bool IsCompanyNear { get; }

    /// <summary>Opens the clan, or the way to one, or says why that can't be now.</summary>
    /// <param name="forceChatTab">They want to talk to its members. They find the talk first in any case.</param>
    void OnButtonClicked(bool forceChatTab);
}

/// <summary>What the player could do next.</summary>
public enum ClanHelpStage
{
    Closed,
    Alone,
    CanAsk,
    HasAsked,
}
