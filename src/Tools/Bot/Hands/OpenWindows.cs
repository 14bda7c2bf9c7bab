using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Tools.Bot.Hud;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Tools.Bot.Hands;

/// <summary>Gets windows, dialogues and scenes of the story out of the way, as a player does who wants to go on.</summary>
public sealed class OpenWindows(PlayerHands game)
{
    private const int MostPolite = 3;
    private const int Round = MostPolite + 1;
    private const float SecondsToLeave = 1;

    private readonly Dictionary<BasePopup, int> _attempts = [];
    private int _taps;

    /// <summary>False: the island can be touched.</summary>
    public async ValueTask<bool> CloseOne()
    {
        if (game.Get<IDialogueManager>().IsDialogActive()) return await TapAnyButton(null);
        if (game.Get<PopupManager>().CurrentPopup.Alive() is not { } popup)
        {
            _attempts.Clear(); // windows know what they were about: a whole island would stay in memory
            if (game.Get<IMergeLaunchManager>() is { IsAway: true } table)
            {
                table.HideMerge(ignoreSave: false); // the net loft stood in the way of a tap
                await game.Seconds(SecondsToLeave);
                return true;
            }

            if (game.Get<ICutscenePlayQueue>().IsPlaying()) return await TapAnyButton(null);
            if (!game.Get<ICutscenePlayQueue>().IsWaitingPlaying()) return await TakePresent();
            await game.Tap(Screen.Size * 0.5f); // the name of an island stays until then
            return true;
        }

        if (!game.Get<PopupManager>().HeedsKeys)
        {
            await game.Seconds(SecondsToLeave); // it has just come by itself
            return true;
        }

        // Some want an answer before they go, or ask whether one is sure and come back. The answer may keep them busy for a while.
        var attempts = _attempts[popup] = _attempts.GetValueOrDefault(popup) + 1;
        if (attempts <= MostPolite) await game.Press(Key.Escape);
        else if (attempts % Round == 0) await game.Press(Key.Enter);
        else if (attempts % Round == 1) await TapAnyButton(popup.Object);
        else await game.Press(Key.Escape);
        return true;
    }

    /// <summary>It is in nobody's way, but who would leave it?</summary>
    private async ValueTask<bool> TakePresent()
    {
        if (PresentAside.PlaceToTake is not { } place) return false;
        await game.Tap(place);
        await game.Seconds(SecondsToLeave);
        return true;
    }

    private async ValueTask<bool> TapAnyButton(SceneObject? window)
    {
        var buttons = new List<Button>();
        if (window == null) buttons.AddRange(Scenes.All<Button>());
        else window.GetAll(buttons, below: true);
        var places = buttons.Where(button => button.CanInteract && button.Object.ActiveInHierarchy && !IsForMakers(button.Object))
            .Select(button => (button.Transform, Place: UIUtils.GetWorldRectCenter(button.Rect())))
            .Where(at => Screen.SafeArea.Contains(at.Place) // nothing covers what hangs over the edge, but no finger gets there
                && Targets.TakesTouch(at.Transform, at.Place)).ToList();
        await game.Tap(places.Count == 0 ? Screen.Size * 0.5f : places[_taps++ % places.Count].Place);
        return true;
    }

    /// <summary>Theirs would skip half of the story, or stop the machine player.</summary>
    private static bool IsForMakers(SceneObject button) =>
        button.GetAbove<SkipTutorialComponent>() != null || button.GetAbove<AutoPlayArea>() != null;
}
