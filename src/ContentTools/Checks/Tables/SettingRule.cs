/*
 * Checks the game's configuration table and the backend's remote and server settings for values
 * that parse badly or fall outside their limits. Check joins two passes: OfGame reads each setting
 * once for every test group and runs all its tests on those values, while OfServer looks at the
 * JSON of the two server files. Both compare with what the content really holds, such as quests,
 * items, maps and opening paths. IsWhole, ToNumber and AreReadable decide what counts as a number
 * or a version, in the invariant culture.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using BrindleCove.ContentTools.Checks.Story;
using BrindleCove.Framework.Backend.TestGroups;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Patches;
using BrindleCove.Game.Analytics.Measuring;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Decorations.Slots;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Encounters.Popup;
using BrindleCove.Game.Live.Cave.Popup;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Respawn;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Reviews;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Settings that can make the game stand still, give things away or cut a lesson short.</summary>
public sealed partial class SettingRule : IContentRule
{
    /// <summary>
    /// Both limits belong to the range: 24 and 45 pass for the first target of the merchant, 23 and
    /// 46 don't. Where only a least value matters, int.MaxValue leaves the top open. OfGame tests
    /// these names even if the table lacks them, unlike those of ClanHelp.
    /// </summary>
    private static readonly (string Name, int Least, int Most)[] Configuration =
    [
        (EnergyKeys.AddSeconds, 1, 60), // texts say how much comes in a minute
        // The order with eggs has to earn the chest of the market, the one before it must not.
        (MerchantKeys.InitialTargetKey, 24, 45),
        (FertilizerKind.CompostSecondsKey, 1, int.MaxValue),
        (FertilizerKind.SpecialFeedSecondsKey, 1, int.MaxValue),
        (EncounterPotions.AmountKey, 1, int.MaxValue),
        (EnergyKeys.BaseMaximumValue, 1, int.MaxValue),
        (MergeEnergyManager.MaximumKey, 1, int.MaxValue),
        (MergeEnergyManager.PeriodKey, 1, int.MaxValue),
        (MerchantKeys.LevelLimitKey, 1, 9999),
        (MerchantKeys.MostPlacesKey, 1, MerchantTemplates.MostPlaces),
        (CargoDrawing.MostOrdersKey, 1, CargoPortTemplates.MostBarrels - 1), // one of gems may come on top
        (ResourceRespawnHandler.RESPAWN_TRIGGER_COUNT_CONFIG_KEY, 1, int.MaxValue),
        (HintRespawnHandler.RESPAWN_TRIGGER_COUNT_CONFIG_KEY, 1, int.MaxValue),
    ];

    /// <summary>These may be missing. Beyond them the backend refuses whoever asks their clan for energy, or helps.</summary>
    public static readonly IReadOnlyList<(string Name, int Least, int Most)> ClanHelp =
    [
        (ClanTuning.MaxRequestAmountKey, 1, 60),
        (ClanTuning.HelpAmountKey, 1, 10),
        (ClanTuning.MessageDurationKey, 1, 172_800),
        (ClanTuning.TriggerCooldownKey, 21_600, int.MaxValue),
    ];

    /// <summary>Settings that end so hold numbers with ";" between them.</summary>
    private static readonly (string End, string Wanted, Func<GameContent, int, bool> IsKnown)[] Lists =
    [
        (SlotMultiplierController.MultipliersKey, "whole numbers above 0", (_, number) => number > 0),
        (ReviewManager.StoryQuestsKey, "quests of the story", (content, number) => content.HasQuest(number)),
    ];

    /// <summary>Each may have a value of its own.</summary>
    private static readonly List<TestGroup> Groups = [TestGroup.A, TestGroup.B, TestGroup.C, TestGroup.D];

    /// <summary>
    /// OfServer compares these as text, so the value has to match exactly.
    /// </summary>
    private static readonly (string Name, string Value)[] Remote = [(MerchantKeys.PopupShowHide, "1")];

    /// <summary>The opening path of new players. Things of their own on the map bear its name.</summary>
    private const string Path = EarlyGameAbTestManager.CONFIG_KEY;

    /// <summary>Where no whole number stands, the game takes its own without a word.</summary>
    private static readonly string[] WholeNumbers =
    [
        ServerNumbers.SecondsToSave, ServerNumbers.SecondsToCloudSave, ServerNumbers.SecondsToSharedCloudSave,
        ServerNumbers.SecondsToLoss, ServerNumbers.SecondsToLossNotice, ServerNumbers.MostRetries, ServerNumbers.SessionSeconds,
        ServerNumbers.TestId, ServerNumbers.FreezeThreshold, MainMapPlacementDataManager.RequestTryCountKey,
        AnalyticsReportManager.PerformanceLogSendPercentage, ServerNumbers.RemoteConfigVersion,
    ];

    public IEnumerable<Mistake> Check(GameContent content) => [.. OfGame(content), .. OfServer(content)];

    private static IEnumerable<Mistake> OfGame(GameContent content)
    {
        var table = content.Table<ConfigurationCollection>();
        // Each name leads to four values, in the order of Groups. The comparison of minimum and
        // maximum below pairs them by position, so all lists must keep that order. A name that
        // stands twice in the table makes ToDictionary throw.
        var settings = table.Settings.ToDictionary(
            setting => setting.Name, setting => Groups.ConvertAll(group => table.GetStringConfiguration(setting.Name, group, "")));
        // Limits of ClanHelp join only if the table has the setting. One group with a bad value is
        // enough for a mistake, and it is reported once per setting, not once per group.
        foreach (var (name, least, most) in Configuration.Concat(ClanHelp.Where(limit => settings.ContainsKey(limit.Name))))
            if (!settings.GetValueOrDefault(name, [""]).TrueForAll(value => IsWhole(value, least, most)))
                yield return new("settings", name, $"a whole number from {least} to {most} is needed.");
        // Only values made of nothing but digits and commas are caught: "1,5" is a mistake, while
        // "1,5;2" or a text with a comma passes here.
        foreach (var (name, values) in settings)
            if (values.Find(value => value.Contains(',', StringComparison.Ordinal)
                && value.All(letter => char.IsDigit(letter) || letter == ',')) is { } wrong)
                yield return new("settings", name, $"\"{wrong}\" would be read without its comma. Numbers have a point.");
        // The names are matched by their end, so one entry can cover many settings. Empty pieces
        // are dropped before the test: "3;;5" passes as 3 and 5, but "3;x" fails, for x is no
        // number.
        foreach (var (end, wanted, isKnown) in Lists)
            foreach (var (name, values) in settings.Where(setting => setting.Key.EndsWith(end, StringComparison.Ordinal)))
                if (values.SelectMany(value => value.Split(';', StringSplitOptions.RemoveEmptyEntries)).Any(text =>
                    !int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) || !isKnown(content, number)))
                    yield return new("settings", name, $"it must name {wanted}, with \";\" between them.");
        // The value is compared with the item's number as text, so "007" doesn't stand for item 7.
        foreach (var name in UseRule.Helpers)
            if (!settings.GetValueOrDefault(name, [""]).TrueForAll(value => content.Goods.Keys.Any(item => $"{item}" == value)))
                yield return new("settings", name, "it must be the number of an item in ResourceItems.");
        foreach (var (name, values) in settings)
        {
            // ToNumber turns what it can't read into 0, so a word in place of a number is reported
            // here, too.
            if (NeverZero().IsMatch(name) && values.Exists(value => ToNumber(value) <= 0))
                yield return new("settings", name, "a number above 0 is needed.");
            // A name without "Min" or "min" finds itself here and is never above itself, and one
            // whose maximum isn't in the table is passed over. Otherwise the groups are compared
            // one by one: a minimum of 5, 5, 5, 9 against a maximum of 8 in each group fails
            // because of the last.
            if (settings.GetValueOrDefault(name.Replace("Min", "Max").Replace("min", "max")) is { } most
                && values.Zip(most).Any(pair => ToNumber(pair.First) > ToNumber(pair.Second)))
                yield return new("settings", name, "it must not be above its maximum.");
        }

        // The first story quest that wants a decoration sets the limit: the slots must open with a
        // quest that comes before it, or the player could not do the task. If no quest wants one,
        // nothing is checked.
        var decorates = content.Story.Find(quest => quest.Tasks.Exists(task => task.Type == nameof(TaskType.PlaceDecoration)));
        if (decorates != null
            && !settings.GetValueOrDefault(DecorationSlotItemBehaviour.DECORATION_ENABLE_CONDITION, [""])
                .TrueForAll(value => content.QuestsBefore(decorates).Any(quest => $"{quest}" == value)))
            yield return new("settings", DecorationSlotItemBehaviour.DECORATION_ENABLE_CONDITION,
                $"it must be a quest before {decorates.QuestId}, which wants something to be put up.");
    }

    private static IEnumerable<Mistake> OfServer(GameContent content)
    {
        foreach (var (name, value) in Remote)
            if (content.Remote[name]?.ToString() != value) yield return new("server/remote.json", name, $"it must be {value}.");
        // The allowed paths are gathered from the spawn entries of all islands. The default group
        // is put in front, because it is valid even if nothing on the map bears its name.
        var paths = content.Islands.SelectMany(island => island.Source.Metas).Where(meta => meta.Type == MetaType.AbTestSpawn)
            .SelectMany(meta => meta.Data)
            .Prepend(OpeningPaths.DefaultGroup).Distinct().ToList();
        if (!paths.Contains(content.Remote[Path]?.ToString() ?? ""))
            yield return new("server/remote.json", Path, $"it must be one of {string.Join(", ", paths)}.");
        foreach (var map in content.Maps.Where(map => content.Remote.ContainsKey(map.TemplateName)))
            yield return new("server/remote.json", map.TemplateName,
                "this is the name of an island, whose level it would change. Call the setting otherwise.");
        // This finds names that are there with a JSON null as their value. A name that is absent
        // altogether doesn't turn up in this loop.
        foreach (var (name, _) in content.Server.Where(setting => setting.Value == null))
            yield return new("server/settings.json", name, "without a value the backend doesn't start. Write \"\" for none.");
        // An absent setting has no text to parse, so it is reported like one that holds a word or
        // a number too large for an int.
        foreach (var name in WholeNumbers)
            if (!int.TryParse(content.Server[name]?.ToString(), NumberStyles.Integer, CultureInfo.InvariantCulture, out _))
                yield return new("server/settings.json", name, "a whole number in quotes is needed.");
        if (!AreReadable(content.Server[VersionUpdaterSettings.VersionCheckKey]))
            yield return new("server/settings.json", VersionUpdaterSettings.VersionCheckKey,
                "\"minVer\" and all other versions must be written like \"0.0.1\", or the wrong players are asked to update, or none.");
    }

    /// <summary>
    /// True only if minVer, each forbidden version and each version with a condition have exactly
    /// three parts.
    /// </summary>
    private static bool AreReadable(JsonNode? constraints)
    {
        try
        {
            var read = JsonSupport.LoadFromString<VersionConstraints>(constraints?.ToJsonString());
            return read.conditionedVersionConstraints.Select(constraint => constraint.version).Concat(read.forbiddenVer).Append(read.minVer)
                .All(text => Version.TryParse(text, out var version) && version is { Build: >= 0, Revision: < 0 }); // 1.2 is no 1.2.0
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>
    /// What can't be read becomes 0, which the test for numbers above 0 relies on.
    /// NumberStyles.Float allows no thousands separator, so "1,5" gives 0 and "1.5" gives 1.5.
    /// </summary>
    private static double ToNumber(string value) =>
        double.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>
    /// What is sold would be free or nothing, a division by 0 or a time of 0 would give everything at once, and spent energy would bring
    /// nothing.
    /// </summary>
    [GeneratedRegex(@"Pack\d\.(Price|Value)$|\.(divider|period|interval)$|(Interval|Reward\.DurationInSeconds)$|^SpendGain\..*Limit$")]
    private static partial Regex NeverZero();

    /// <summary>
    /// Both ends are included. "5.0" is refused, and so is "3000000000" even where most is
    /// int.MaxValue, because it overflows an int and TryParse returns false.
    /// </summary>
    private static bool IsWhole(string value, int least, int most) =>
        int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) && number >= least && number <= most;
}
