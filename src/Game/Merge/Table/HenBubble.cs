using System.Globalization;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.MergeGame.Behaviours;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Game.Merge.Table;

/// <summary>What the chosen hen will lay, and when.</summary>
public sealed class HenBubble : ThingBubble
{
    private const float Width = 330;

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private Label _words = null!; // set by Build
    private (bool IsResting, bool HasRoom, int Count, int Minutes) _shown;

    internal void Build(Builder b)
    {
        BuildBubble(b, Width);
        _words = b.Label(Bubble, TextStyle.Body, "", Width - 36, Height - 30).At(Align.MiddleCenter, 0, 2);
    }

    protected override TileElement? FindThing() =>
        TileElement.CurrentlyDraggingTile == null && Chosen is { TileBehaviour: GeneratorTileBehaviour } hen ? hen : null;

    protected override void Fill(TileElement hen)
    {
        var generator = (GeneratorTileBehaviour)hen.TileBehaviour;
        var state = (generator.IsResting, generator.HasRoom, generator.ThingsToCome, (int)MathF.Ceiling(generator.SecondsToWake / 60));
        if (state == _shown) return;
        _shown = state;
        var count = _shown.Count.ToString(CultureInfo.InvariantCulture);
        _words.Text = _shown.IsResting
            ? _localizationManager.GetLocalizedString(
                "merge.hen.asleep", "amount", count, "duration",
                LocalizedTimeHelper.DescribeWait(_shown.Minutes * 60, _localizationManager))
            : _localizationManager.GetLocalizedString(_shown.HasRoom ? "merge.hen.awake" : "merge.hen.squeezed", "amount", count);
    }
}
