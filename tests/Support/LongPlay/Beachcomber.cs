using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Support.LongPlay;

/// <summary>Plays the first island as its designers meant it, and touches nothing but the window.</summary>
/// <param name="game">Where they play.</param>
/// <param name="watches">Hears of every moment that is worth a look, and may let the game run on a little.</param>
public sealed class Beachcomber(TestGame game, Action<Beachcomber.Moment>? watches = null)
{
    public enum Moment { Speech, Window, Tapped, Working, Mended }

    private const int MostTaps = 8;
    private const float LongestWorkSeconds = 60;
    private const float LongestStorySeconds = 180;

    /// <summary>Things are drawn as far into the middle, away from counters and buttons.</summary>
    private static readonly Vector2 FreeMiddle = new(280, 130);

    /// <summary>What to clear or mend for each quest, in the order of the story.</summary>
    private static readonly (int Quest, Vector2I[] Cells)[] Line =
    [
        (1137, [new(10, 23)]),
        (1138, [new(8, 26)]),
        (1139, [new(9, 32)]),
        (1146, [new(11, 35)]),
        (1140, [new(8, 41)]),
        (1141, [new(9, 47)]),
        (1142, [new(15, 35)]),
        (1143, [new(20, 36), new(26, 35)]),
        (1144, [new(43, 42)]),
        (1145, [new(44, 31)]),
        (1135, [new(7, 79)]),
    ];

    /// <summary>From the wreck to the first steps in the cove.</summary>
    public static IEnumerable<int> Quests => Line.Select(step => step.Quest);

    /// <summary>Does all that a quest asks for, and waits until the island is quiet again.</summary>
    /// <param name="quest">One of <see cref="Quests"/>, after all those before it.</param>
    /// <param name="onTaskDone">Called as soon as something is cleared or mended.</param>
    public void Play(int quest, Action? onTaskDone = null)
    {
        foreach (var cell in Line.First(step => step.Quest == quest).Cells)
        {
            ListenToStory();
            Visit(cell);
            onTaskDone?.Invoke();
        }
        ListenToStory();
    }

    /// <summary>Reads on until nobody says anything more and every window is closed.</summary>
    public void ListenToStory()
    {
        var last = Time.RealNow + LongestStorySeconds;
        for (var quietSeconds = 0f; quietSeconds < 1; quietSeconds += 0.25f)
        {
            game.Seconds(0.25f);
            if (!IsBusy())
            {
                if (PresentAside.PlaceToTake is { } present) game.Loop.Finger.Tap(present);
                continue;
            }

            quietSeconds = 0;
            if (game.IsShown("NextSpeech"))
            {
                if (!Targets.CanTouch("NextSpeech")) continue; // one click too many after the scene before would be caught there
                watches?.Invoke(Moment.Speech);
                game.Tap("NextSpeech");
            }
            else if (game.IsShown("Answer")) game.Press(Key.Digit1);
            else if (game.Get<PopupManager>().IsAnyPopupOpen())
            {
                if (game.Get<ITutorialManager>().IsAnyTutorialActive() && IsLessonAboutWindows()) return; // it goes on in there
                watches?.Invoke(Moment.Window);
                game.Press(game.Get<PopupManager>().CurrentPopup is PopOfferPopup ? Key.Enter : Key.Escape); // presents are taken
            }
            else if (!IsPause) game.Loop.Finger.Tap(Screen.Size * 0.5f);
            if (Time.RealNow > last) throw new TimeoutException($"The story doesn't come to rest: {Occupation}");
        }
    }

    /// <summary>Drags the island until what stands there is near the middle.</summary>
    public void LookAt(Vector2I cell) => LookAt(ItemAt(cell) ?? throw new ArgumentException($"Nothing stands on {cell}"));

    private bool IsBusy() => Occupation != null;

    /// <summary>Between two scenes a click would be meant for the island.</summary>
    private bool IsPause => game.Get<ICutscenePlayQueue>() is { IsIdle: false } queue && !queue.IsPlaying() && !queue.IsWaitingPlaying()
        && !game.Get<MapDescriptorCinematic>().IsPlaying;

    /// <summary>None: it rests.</summary>
    private string? Occupation => game.Get<ICutscenePlayQueue>().IsIdle
        ? game.Get<MapLoadManager>() is var maps && (maps.IsChangingMap || maps.GetActiveMap() == null) ? "a journey"
            : game.Get<PopupManager>() is var popups && popups.IsAnyPopupOpen() ? popups.CurrentPopup!.Object.Name
            : game.Get<StoryQuestsArea>().IsCompleteAnimationPlaying() ? "a finished quest"
            : null
        : "a scene";

    /// <summary>Taps what stands there until it is gone, or pays for it in its window.</summary>
    private void Visit(Vector2I cell)
    {
        for (var taps = 0; ItemAt(cell) is { } item; taps++)
        {
            if (taps == MostTaps) throw new InvalidOperationException($"{item.Definition} stays");
            if (IsLessonAboutWindows())
            {
                FollowHand(); // a lesson wants something else first
                game.RunUntil(game.Get<IMapItemRemoveManager>().IsQueueEmpty, LongestWorkSeconds);
                continue;
            }

            LookAt(item);
            if (IsLessonAboutWindows()) continue; // it has begun meanwhile
            game.Loop.Finger.Tap(KeenEye.FindVisiblePart(item) ?? throw new InvalidOperationException($"{item.Definition} can't be seen"));
            game.Seconds(0.6f);
            if (game.IsShown(nameof(RestorationPopup)))
            {
                watches?.Invoke(Moment.Window);
                game.TapIn(nameof(RestorationPopup), "RestoreButton");
                game.Frames(2);
                watches?.Invoke(Moment.Mended);
                return;
            }
            if (game.IsShown(nameof(LastGoodbyePopup)))
            {
                watches?.Invoke(Moment.Window);
                game.TapIn(nameof(LastGoodbyePopup), "LeaveButton");
                game.Frames(2);
            }
            watches?.Invoke(game.Get<IMapItemRemoveManager>().IsQueueEmpty() ? Moment.Tapped : Moment.Working);
            game.RunUntil(game.Get<IMapItemRemoveManager>().IsQueueEmpty, LongestWorkSeconds);
        }
    }

    private bool IsLessonAboutWindows() =>
        game.Get<TutorialHandController>() is { IsShown: true } hand && game.Get<GuidePictures>().Signpost == null
            && EventSystem.TopUiAt(hand.PointedAt) != null;

    /// <summary>Does what a lesson shows at this moment, if it shows anything.</summary>
    public void FollowHand()
    {
        new Pupil(game).TryFollow();
        game.Seconds(1.2f);
    }

    private MapItem? ItemAt(Vector2I cell) => game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(cell);

    private void LookAt(MapItem item)
    {
        for (var drags = 0; drags < 20 && !IsLessonAboutWindows(); drags++)
        {
            var way = (Screen.Size * 0.5f) - KeenEye.MiddleOf(item);
            if (MathF.Abs(way.X) < FreeMiddle.X && MathF.Abs(way.Y) < FreeMiddle.Y) return;
            way = Vector2.Clamp(way, FreeMiddle * -2, FreeMiddle * 2);
            game.Drag((Screen.Size - way) * 0.5f, (Screen.Size + way) * 0.5f);
            game.Seconds(0.7f);
        }
    }
}
