/*
 * Keeps one collection of trial seasons as JSON in the preferences, so that it outlives a restart;
 * keeping null deletes it.
 */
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
        Preferences.FlushLater();
    }

    public static GoldPassEventCollection? Find()
    {
        if (!Preferences.Has(PrefCheatCollection)) return null;
        try
        {
            return JsonSupport.LoadFromString<GoldPassEventCollection>(Preferences.GetText(PrefCheatCollection));
        }
        catch (JsonException e)
        {
            // Text that can't be parsed counts as no trial, just like a missing key. It stays
            // stored, so each further call warns again until something else is kept. Other
            // exceptions reach the caller.
            LogManager.sendLogWarningEvent(
                "Cannot read the seasons on trial", LogPriority.NORMAL, nameof(SeasonsOnTrial), nameof(Find), e.GetExtra());
            return null;
        }
    }
}
