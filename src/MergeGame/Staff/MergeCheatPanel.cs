/*
 * Turns button clicks into calls on the managers that remove, create, count and unlock things, and
 * shows the outcome in one label. OnStart does the wiring; the handlers read their numbers from
 * the two input fields at the moment of the click.
 */
using System.Globalization;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.MergeGame.Staff;

/// <summary>Takes things off the board, puts them on and opens its locks, for those who try it out.</summary>
public sealed class MergeCheatPanel : Component
{
    // Set by the template.
    public DebugMenuPanel BoardTools { get; set; } = null!;
    /// <summary>
    /// A definition id for consuming, counting and creating, but the x of the cell when removing by
    /// position; the second field is then its y.
    /// </summary>
    public InputField InputField { get; set; } = null!;
    public InputField InputField_2 { get; set; } = null!;
    public MiniBaseButton ConsumeItemButton { get; set; } = null!;
    public MiniBaseButton HasItemButton { get; set; } = null!;
    public MiniBaseButton CreateItemButton { get; set; } = null!;
    public MiniBaseButton RemoveItemAtPositionButton { get; set; } = null!;
    public MiniBaseButton ClearSpecialLocksButton { get; set; } = null!;
    public MiniBaseButton SaveButton { get; set; } = null!;
    public Label AnswerText { get; set; } = null!;

    protected override void OnStart()
    {
        ConsumeItemButton.Clicked.Add(ConsumeItemButtonClicked);
        HasItemButton.Clicked.Add(HasItemButtonClicked);
        CreateItemButton.Clicked.Add(CreateMergeItem);
        RemoveItemAtPositionButton.Clicked.Add(RemoveItemAtPositionClicked);
        ClearSpecialLocksButton.Clicked.Add(TileLockManager.Instance.UnlockAllSpecialLocksCheat);
        // Besides saving the game, this keeps a copy of the board in BoardTools, which its own
        // load button lays out again.
        SaveButton.Clicked.Add(BoardTools.OnSaveClick);
    }

    /// <summary>
    /// Success empties the label, so an earlier refusal doesn't linger.
    /// </summary>
    private void Answer(bool isDone, string why) => AnswerText.Text = isDone ? "" : why;

    /// <summary>
    /// The default result stands for nothing taken, hence the comparison.
    /// </summary>
    private void ConsumeItemButtonClicked() =>
        Answer(TileRemoveManager.Instance.RemoveMergeItemFromBoard(NumberIn(InputField)) != default, "None is free");

    private void CreateMergeItem() => Answer(TileGenerateManager.Instance.GenerateTile(NumberIn(InputField)), "Unknown, or no room");

    private void RemoveItemAtPositionClicked() => Answer(
        TileRemoveManager.Instance.RemoveMergeItemFromBoard(NumberIn(InputField), NumberIn(InputField_2)), "Nothing free there");

    private void HasItemButtonClicked()
    {
        // Counts things in any state, so it can show 3 while consuming the same id still answers
        // that none is free.
        var count = TileRemoveManager.Instance.HasItemOnBoard(NumberIn(InputField));
        App.Log(LogKind.Warning, $"Is item exist: {count}");
        AnswerText.Text = count.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>-1, which is neither a thing nor a cell, for anything that is no whole number.</summary>
    private static int NumberIn(InputField field) => int.TryParse(field.Text, CultureInfo.InvariantCulture, out var number) ? number : -1;
}
