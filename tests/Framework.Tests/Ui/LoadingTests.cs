/*
 * Covers what a player sees while the game loads: the weighted progress of nested trackers, a
 * label that is used before the texts are ready, and hints that take turns. The three tests share
 * no state, and each starts a framework of its own.
 */
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Tests.Ui;

public class LoadingTests
{
    [Fact]
    public void Progress_weighs_all_steps_and_tells_of_changes_only()
    {
        using var framework = new StartedFramework().UntilReady();
        var (inner, outer) = (new ProgressTracker("maps"), new ProgressTracker("game"));
        // Without any steps there is no weight to divide by, and the answer is 0.
        Assert.Equal(0, outer.GetProgress());

        var told = new List<string>();
        framework.Get<SignalBus>().Subscribe<ProgressTracker>(tracker =>
            told.Add(FormattableString.Invariant($"{tracker.TrackerName} {tracker.GetProgress():0.##}")));
        outer.BroadcastToSignalBus(framework.Get<SignalBus>());
        inner.AddProgress("first", 1);
        outer.AddProgress("texts", 3);
        outer.AddProgress(inner, 2);
        outer.AddProgress(() => 0.5f, 1);
        inner.UpdateProgress("first", 0.5f);
        outer.UpdateProgress("texts", 1);
        outer.UpdateProgress("texts", 1);
        // The weights add up to 6. With the inner tracker at 0.5 and the function at 0.5, the
        // finished texts give (3 + 1 + 0.5) / 6 = 0.75. The inner change is not announced by
        // itself, and the repeated update of the texts changes nothing, so one message remains.
        Assert.Equal(["game 0.75"], told);
        Assert.Throws<ArgumentException>(() => outer.UpdateProgress("sounds", 1));
    }

    [Fact]
    public void A_label_follows_what_happens_before_all_texts_are_there()
    {
        // There is no UntilReady here, because the label has to work while the texts are still on
        // their way.
        using var framework = new StartedFramework();
        framework.Game.Frames(1);
        var label = new Template<LocalizedLabelUI>("Text", b => b.New<Label>("Text").Object.Add<LocalizedLabelUI>())
            .Create(Scenes.Find("MainCanvas")!.Transform);
        framework.Game.Frames(2);
        foreach (var progress in (string[])["1 of 9 MB", "2 of 9 MB"])
        {
            label.SetLocalizationTextKey(progress);
            Assert.Equal((progress, false), (label.GetText(), framework.Get<LocalizationManager>().IsReady()));
        }
    }

    [Fact]
    public void Hints_follow_each_other_without_repeating_too_soon()
    {
        string[] hints = ["Rest by the fire", "Boats like wind", "Ask the baker"];
        // "popup.ok" is no hint. It is among the texts to show that the tip picks by key and
        // leaves others out.
        var texts = hints.Select((hint, i) => (Key: $"preloader.tip{i}", hint)).Append(("popup.ok", "OK"))
            .ToDictionary(text => text.Item1, text => text.Item2);
        using var framework =
            new StartedFramework(texts: new Dictionary<string, Dictionary<string, string>> { ["en"] = texts }).UntilReady();
        var tip = new Template<PreloaderTip>("Tip", b =>
        {
            var made = b.New<PreloaderTip>("Tip");
            made.LabelUI = b.New<Label>("Text", made.Transform).Object.Add<LocalizedLabelUI>();
            return made;
        }).Create(Scenes.Find("MainCanvas")!.Transform);

        var seen = new List<string>();
        framework.Game.Seconds(1);
        // Looks once every four seconds, beginning after the first. The order of the hints is
        // free, so the first three are compared sorted, and the fourth look has to find the first
        // hint again.
        for (var i = 0; i < 4; i++, framework.Game.Seconds(4)) seen.Add(tip.Object.GetBelow<Label>()!.Text);
        Assert.Equal(hints.Order(), seen.Take(3).Order());
        Assert.Equal(seen[0], seen[3]);
        Assert.Empty(framework.Game.Errors);
    }
}
