namespace BrindleCove.Tools.Cheats.Arguments;

/// <summary>Shows the arguments of an entry.</summary>
public interface ICheatView
{
    /// <summary>The entry that is shown.</summary>
    BaseCheat? Cheat { get; }

    /// <summary>The same widgets show what the arguments hold now.</summary>
    void RefreshView();

    /// <summary>New widgets for the arguments as they are.</summary>
    void ResetView();
}
