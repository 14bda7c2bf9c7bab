using System.Text.Json;
using System.Text.Json.Serialization;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Game.Economy.Exchange.Commits;

/// <summary>
/// Promised rewards on the disk. The log and the save are two files, and the game may be killed between their writes. So
/// each entry notes which save will hold its deed, and stays until a save and its backup hold the gain: at the next start a reward whose
/// deed was lost isn't paid, one that was lost is paid again, and none is paid twice.
/// </summary>
public sealed class ExchangeCommitLog : ISaveCompanion
{
    private ExchangeCommitContainer _committedExchanges = new();
    private string? _appUserId;
    private SavePoint _upcoming;
    private bool _isChanged;

    /// <summary>What is still to be applied, oldest first.</summary>
    public IEnumerable<ExchangeCommit> Pending => _committedExchanges.ExchangeCommits.Where(commit => commit.Applied == null);

    /// <summary>Those of them in this state.</summary>
    public IEnumerable<ExchangeCommit> GetCommits(CommitState state) => Pending.Where(commit => commit.State == state);

    public void Add(ExchangeCommit commit)
    {
        commit.Deed = _upcoming;
        _committedExchanges.ExchangeCommits.Add(commit);
        _isChanged = true;
    }

    public void MarkApplied(ExchangeCommit commit)
    {
        commit.Applied = _upcoming;
        _isChanged = true;
    }

    public void Remove(ExchangeCommit commit)
    {
        _committedExchanges.ExchangeCommits.Remove(commit);
        _isChanged = true;
    }

    /// <summary>Puts the changes in the queue to the disk.</summary>
    public void Write()
    {
        if (!_isChanged || _appUserId == null) return;
        _isChanged = false;
        Write(JsonSerializer.SerializeToUtf8Bytes(_committedExchanges, JsonSupport.Options)).Forget();
    }

    bool ISaveCompanion.IsHeld(string appUserId) => JsonSupport.IsHeld(PathOf(appUserId));

    void ISaveCompanion.OnSaveOpened(string appUserId, SavePoint last)
    {
        if (_appUserId != appUserId) _committedExchanges = Read(appUserId);
        _appUserId = appUserId;
        _upcoming = last.Next;

        _isChanged |= _committedExchanges.HaveSubmittedExchange();
        _committedExchanges.ExchangeCommits.RemoveAll(commit => !IsKept(commit, last));
        _committedExchanges.MarkAllCommitsAsOld();
        foreach (var commit in _committedExchanges.ExchangeCommits)
        {
            // The marks that this save bears out stay: should it be damaged, the one before it takes its place. The others go before the
            // next save gets the number that they name.
            if (commit.Deed is { } deed && !last.Includes(deed)) commit.Deed = null;
            if (commit.Applied is { } applied && !last.Includes(applied)) commit.Applied = null;
        }
    }

    // The file under the old id stays: should the save not follow, the next start reads both as they were.
    void ISaveCompanion.OnSaveMoved(string appUserId)
    {
        _appUserId = appUserId;
        _isChanged = true;
    }

    void ISaveCompanion.OnSaving(SavePoint state)
    {
        Write();
        _upcoming = state.Next;
    }

    void ISaveCompanion.OnSaved(SavePoint state) =>
        _isChanged |= _committedExchanges.ExchangeCommits.RemoveAll(commit => IsSettled(commit, state)) > 0;

    private static bool IsKept(ExchangeCommit commit, SavePoint last) =>
        commit.State is CommitState.New or CommitState.Old && IsDeedKnown(commit, last) && !IsSettled(commit, last);

    /// <summary>
    /// What an earlier run has promised counts as known in every line. The cloud may not have heard of the last one's deeds, but whoever
    /// takes its save should rather be paid too much than lose a reward.
    /// </summary>
    private static bool IsDeedKnown(ExchangeCommit commit, SavePoint last) =>
        commit.Deed is not { } deed || last.Includes(deed) || (commit.State == CommitState.Old && deed.Line != last.Line);

    /// <summary>
    /// The save before this one holds the gain, too: it takes the place of this one if that is damaged. What was applied in another line
    /// counts as paid, for the save of the cloud may hold it.
    /// </summary>
    private static bool IsSettled(ExchangeCommit commit, SavePoint state) =>
        commit.Applied is { } applied && (applied.Line != state.Line || state.Includes(applied.Next));

    private static string PathOf(string appUserId) => $"XML/CommittedExchanges_{PlayerFile.NameOf(appUserId)}.json";

    private static ExchangeCommitContainer Read(string appUserId)
    {
        var path = PathOf(appUserId);
        try
        {
            return Files.ReadText(path) is { } text ? JsonSupport.LoadFromEncryptedString<ExchangeCommitContainer>(text) : new();
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent(
                "Possible committed exchange lost, cannot read saved file", LogPriority.HIGH, nameof(ExchangeManager), "LoadData",
                e.GetExtra());
            DamagedFile.SetAside(path);
            return new();
        }
    }

    private async Task Write(byte[] json)
    {
        if (await new EncipheredWrite(PathOf(_appUserId!), () => json).Run() == null) _isChanged = true;
    }

    /// <summary>The file.</summary>
    private sealed class ExchangeCommitContainer
    {
        [JsonPropertyName("ec")] public List<ExchangeCommit> ExchangeCommits { get; set; } = [];

        public bool HaveSubmittedExchange() => ExchangeCommits.Count > 0;

        public void MarkAllCommitsAsOld()
        {
            foreach (var commit in ExchangeCommits) commit.State = CommitState.Old;
        }
    }
}
