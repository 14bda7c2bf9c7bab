/*
 * Switches the player to test group A, B, C or D by a button for each. The override goes to the
 * test group manager at the press, so ApplyCheat is empty.
 */
using BrindleCove.Framework.Backend.TestGroups;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>Plays as one of another test group, until the next start.</summary>
public sealed class CheatTestGroup : BaseCheat
{
    [Inject] private readonly TestGroupManager _testGroupManager = null!;

    public override string Icon => "question";

    public override void Prepare()
    {
        this.SetCheatInfo(
            " - Changes the current test group.\n - It does not change the logs and payment packages. Only in game mechanics can be tested.");
        // Written once, from the provider. The line below it comes from the manager and is the one
        // that follows an override.
        this.SetInfo("TestGroup", _testGroupManager.GetWispTestGroupProvider().GetTestGroup("").ToString());
        ShowActive();
        foreach (var group in (TestGroup[])[TestGroup.A, TestGroup.B, TestGroup.C, TestGroup.D])
        {
            this.SetButtonArgument("Override Test Group to " + group, () =>
            {
                _testGroupManager.OverrideWispTestGroup(group);
                // The line holds a text and not a live value, so it has to be written again before
                // the view is refreshed.
                ShowActive();
                this.RefreshView();
            });
        }
    }

    public override void ApplyCheat() { }

    private void ShowActive() => this.SetInfo("ActiveTestGroup", _testGroupManager.GetWispTestGroup().ToString());
}
