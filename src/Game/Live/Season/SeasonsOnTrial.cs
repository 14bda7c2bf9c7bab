using System.Text.Json;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Game.Live.Season;

/// <summary>Seasons that a maker tries on their own machine.</summary>
internal static class SeasonsOnTrial
{
    private const string PrefCheatCollection = "GoldPassManager.CheatCollection";

    public static void Keep(GoldPassEventCollection? collection)
    {
        if (collection == null) Preferences.Delete(PrefCheatCollection);
        else Preferences.Set(PrefCheatCollection, JsonSupport.Serialize(collection));
        Preferences.FlushLater().Forget();
    }

    public static GoldPassEventCollection? Find()
    {
        if (!Preferences.Has(PrefCheatCollection)) return null;
        try
        {
            var collection = JsonSupport.LoadFromString<GoldPassEventCollection>(Preferences.GetText(PrefCheatCollection));
            collection.OnAfterDeserialize();
            return collection;
        }
        catch (JsonException e)
        {
            LogManager.sendLogWarningEvent(
                "Cannot read the seasons on trial", LogPriority.NORMAL, nameof(SeasonsOnTrial), nameof(Find), e.GetExtra());
            return null;
        }
    }
}
