namespace BrindleCove.Game.Live.Tides;

/// <summary>
/// Leads through the weeks and days of small quests. <see cref="CheckQuestGroup"/> only acts if another day runs by
/// now; the rest does at once what its name says.
/// </summary>
public interface IPeriodicQuestManager : IService
{
    /// <summary>Reads whether there are tides at all.</summary>
    void SetConfiguration();

    /// <summary>Hands out the quests of the current week's day, or ends the week if it has no more days.</summary>
    void OnEventActivated();
    void OnNoMoreNewEvent();
    void CheckQuestGroup();

    /// <summary>Makes the week that runs now the current one. False if there is none.</summary>
    bool TrySetAvailableEvent();

    /// <summary>Makes the day that runs now the current one. False if there is none.</summary>
    bool TrySetAvailableQuestGroup();
    void OnAllQuestGroupsEnd();
    void OnQuestGroupActivated();
    void OnQuestGroupExpired();
    void EndCurrentEvent();
    void OnEventExpired();

    /// <summary>The picture of its token, or empty.</summary>
    string GetCurrentEventTokenName();
}
