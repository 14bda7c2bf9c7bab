/*
 * Notes deeds and sound effects with their moments on the same clock, Time.RealNow, and matches
 * them only when All is read. Presses of buttons come in through the touch hook from the
 * constructor on; the other deeds come from the game's signals once LookAt has been called, which
 * needs a game with an island. Effects are told by the owner through HearEffect.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Support;

namespace BrindleCove.Soak.Sound;

/// <summary>What the player does and what comes of it, and whether something was heard just then.</summary>
internal sealed class Deeds : ITouchHook
{
    /// <summary>
    /// A deed at 10.0 counts as heard if an effect began between 9.7 and 10.6. The time before is
    /// there because a sound may start a little ahead of the signal. One effect can answer several
    /// deeds.
    /// </summary>
    private const double SecondsBefore = 0.3;
    private const double SecondsAfter = 0.6;

    private readonly List<(string What, double At)> _deeds = [];
    private readonly List<double> _effects = [];
    private bool _isTouching;

    public Deeds() => EventSystem.AddTouchHook(this);

    /// <summary>How often each was done, and how often nothing was heard.</summary>
    public IEnumerable<(string What, int Times, int Silent)> All => _deeds.GroupBy(deed => deed.What)
        .Select(same => (same.Key, same.Count(),
            same.Count(deed => !_effects.Exists(at => at > deed.At - SecondsBefore && at < deed.At + SecondsAfter))))
        .OrderByDescending(deed => deed.Item3).ThenBy(deed => deed.Key, StringComparer.Ordinal);

    public void HearEffect() => _effects.Add(Time.RealNow);

    /// <summary>From now on there is an island.</summary>
    public void LookAt(TestGame game)
    {
        var signals = game.Get<SignalBus>();
        signals.Subscribe<MapItemTouchSuccessSignal>(signal => Note($"touch a {signal.MapItem.Definition.ItemType}"));
        // One signal stands for two deeds: the item is gone, or there is still work left on it.
        signals.Subscribe<MapItemRemoveProcessEndedSignal>(signal =>
            Note(signal.IsCompletelyRemoved ? "clear something" : "work on something"));
        signals.Subscribe<PopupShowStartedSignal>(signal => Note($"see {signal.Popup.Object.Name} open"));
        signals.Subscribe<PopupHideStartedSignal>(signal => Note($"see {signal.Popup.Object.Name} close"));
        signals.Subscribe<StoryQuestFinishedSignal>(_ => Note("finish a quest"));
        signals.Subscribe<LevelChangedSignal>(_ => Note("reach a level"));
        signals.Subscribe<DialogueSpeechChangedSignal>(_ => Note("hear a line of talk"));
    }

    public void TouchHeld(Touch touch)
    {
        // Only the beginning of a touch can be a press. A finger that comes down beside a button
        // and slides onto it isn't noted, since the flag is set by then.
        if (!_isTouching && EventSystem.TopUiAt(touch.Position) is { } top && top.GetAbove<Button>() is { } button)
            Note($"press {NameOf(button)}");
        _isTouching = true;
    }

    public void TouchReleased(Touch touch) => _isTouching = false;

    private void Note(string what) => _deeds.Add((what, Time.RealNow));

    /// <summary>
    /// Names the button together with the popup around it, or else the part of the HUD, so that
    /// buttons of the same name stay apart: Button in ConsentPopup becomes "Button of
    /// ConsentPopup".
    /// </summary>
    private static string NameOf(Button button) =>
        (button.Object.GetAbove<BasePopup>()?.Object ?? button.Object.GetAbove<HudAreaBaseComponent>()?.Object) is { } whole
            && whole != button.Object
            ? $"{button.Object.Name} of {whole.Name}" : button.Object.Name;
}
