using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Support.LongPlay;

/// <summary>Does the first work in the garden, with nothing but the finger: harvest what is ripe and sow it anew.</summary>
public sealed class Gardener(TestGame game, Beachcomber player)
{
    public const int Harvest = 12;
    public const int Sowing = 17;

    public void PlayHarvest() => Play(Harvest, "FarmPopupCollectArea");
    public void PlaySowing() => Play(Sowing, "Crop_80");

    private void Play(int quest, string thing)
    {
        player.LookAt(new Vector2I(12, 80));
        player.ListenToStory();
        game.RunUntil(() => EventSystem.TopUiAt(Screen.Size * 0.5f) == null, what: "the new quest has introduced itself");
        game.Seconds(2); // the view has come to rest
        player.ListenToStory(); // and with it a new level may be celebrated
        game.Tap(FarmGame.AllBeds.Select(FarmGame.Bed).MinBy(bed => Vector2.Distance(game.PlaceOnMap(bed), Screen.Size * 0.5f))!);
        game.Seconds(0.8f);
        game.Sweep(thing, [.. FarmGame.AllBeds.Select(bed => game.PlaceOnMap(FarmGame.Bed(bed)))], 0.2f);
        game.RunUntil(() => game.Get<IStoryQuestManager>().IsFinished(quest), maxSeconds: 20, $"quest {quest} is finished");
        player.ListenToStory();
    }
}
