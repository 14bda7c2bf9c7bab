using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Invitations;

/// <summary>
/// After the last page somebody always knows something nice to do. Who has done it hears of the next thing; nothing is counted, and nothing
/// runs out.
/// </summary>
public sealed class InvitationManager : Manager, ITaskNotifyMember
{
    private const string PlaceKey = "Brc.Invitation";

    [Inject] private readonly Container _container = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly PeaceAfterStory _peaceAfterStory = null!;

    private List<Invitation> _invitations = [];
    private InvitationChances? _chances;

    /// <summary>
    /// None before the story is told, nor in the peace after it. Whoever has sailed somewhere isn't sent on before its wishes have
    /// come true.
    /// </summary>
    public Invitation? Find() => IsReady() && Chances.IsStoryTold && !_peaceAfterStory.IsNow
        ? FromNextOn().FirstOrDefault(Chances.IsHere) ?? FromNextOn().FirstOrDefault(Chances.IsOpen)
        : null;

    /// <summary>Leads to it: first to its island, if the player is elsewhere.</summary>
    public void Follow(Invitation invitation) => Chances.LeadTo(invitation);

    public bool IsCounting(TaskType taskType) => IsAskedFor(taskType.ToString());

    public void NotifyProgress(
        string taskType, ITaskHandler? taskHandler, KeyValueParameters taskParameters, int amount, QuestNotifyStrategy notifyStrategy)
    {
        if (!IsAskedFor(taskType) || !IsReady() || !Chances.IsStoryTold) return;
        if (Chances.Followed is { } followed && IsDone(followed.TaskInfo)) followed.ChangeProgress(followed.TaskInfo.Target);
        // Whoever has arrived on an island is no longer asked to go there: that one isn't open any more
        var asked = FromNextOn().FirstOrDefault(invitation => IsDone(invitation.Task) || Chances.IsOpen(invitation));
        if (asked != null && IsDone(asked.Task)) _playerPreferences.Set(PlaceKey, (_invitations.IndexOf(asked) + 1) % _invitations.Count);

        // Any decoration makes the cove more beautiful, on any stand
        bool IsDone(TaskInfo? task) => task != null && task.Type == taskType
            && (taskType == nameof(TaskType.PlaceDecoration)
                || taskHandler?.MatchTaskParameters(InvitationChances.ModelOf(task), taskParameters, ignoreMapIndex: false) == true);
    }

    protected override IEnumerator PreloadAssets() => ReadTable<InvitationCollection>(table => _invitations = table.Invitations);

    protected override IEnumerator InitializeManager()
    {
        SetManagerReady();
        yield break;
    }

    private bool IsAskedFor(string taskType) => _invitations.Exists(invitation => invitation.Task?.Type == taskType);

    private IEnumerable<Invitation> FromNextOn()
    {
        var first = _playerPreferences.GetInt(PlaceKey);
        return Enumerable.Range(first, _invitations.Count).Select(place => _invitations[place % _invitations.Count]);
    }

    /// <summary>Made late: it asks services that start after this one.</summary>
    private InvitationChances Chances => _chances ??= _container.New<InvitationChances>();
}
