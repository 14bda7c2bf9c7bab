/*
 * Reports buffs in the content that the game could not carry out. Check joins three searches:
 * Buffs hands each part of a row that looks like a buff to FaultOf, Winds looks up the buffs of
 * weekends by their id, and SeasonTexts looks for the texts of season buffs. FaultOf and
 * WindFaultOf return the first fault they meet, or null. Both lean on Handlers, filled once by
 * reflection from the game's handler types: the name of a new handler is known at once, but the
 * parameters it needs must be added to ParametersOf.
 */
using System.Globalization;
using System.Text.Json;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buffs.Player;
using BrindleCove.Game.Buffs.Workshops;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Winds;
using BrindleCove.Game.Map.Items.Definitions;
using static BrindleCove.Game.Buffs.BuffParameterKeys;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>
/// The game knows each buff, and each says what it works on. A building asks all that a player has: one that can't answer stops the work
/// everywhere.
/// </summary>
public sealed class BuffRule : IContentRule
{
    /// <summary>Who gives the buffs of that name their meaning.</summary>
    private static readonly Dictionary<string, Type> Handlers = typeof(IBuffHandler).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IBuffHandler))).ToDictionary(BuffName.Of);

    /// <summary>Only these are shown while a weekend lasts, and taken back after it.</summary>
    private static readonly string[] WindNames =
        [.. Handlers.Where(buff => buff.Value.IsAssignableTo(typeof(IEventBuffHandler))).Select(buff => buff.Key)];

    public IEnumerable<Mistake> Check(GameContent content) => [.. Buffs(content), .. Winds(content), .. SeasonTexts(content)];

    /// <summary>
    /// One of the two keys is enough to make a part a buff, so one that has parameters but no name
    /// isn't passed over. A part yields one mistake at most, for FaultOf stops at its first fault.
    /// </summary>
    private static IEnumerable<Mistake> Buffs(GameContent content) =>
        from row in content.Rows
        from part in row.Parts()
        where part.ContainsKey(nameof(BuffInfo.BuffName)) || part.ContainsKey(nameof(BuffInfo.BuffParameters))
        let fault = FaultOf(content, part.Deserialize<BuffInfo>(ContentFormat.Options)!)
        where fault != null
        select row.Wrong(fault);

    private static IEnumerable<Mistake> Winds(GameContent content)
    {
        var buffs = content.Table<BuffInfoExchangeMapCollection>().GetBuffInfoDictionary();
        // An id without a row gives null here rather than an exception, and WindFaultOf turns that
        // null into a mistake of its weekend.
        return from weekend in content.Table<BuffEventCollection>().BuffEvents
               from wind in weekend.Buffs
               let fault = WindFaultOf(wind.Id, buffs.GetValueOrDefault(wind.Id))
               where fault != null
               select Mistake.InTable<BuffEventCollection>($"EventID {weekend.EventID}", fault);
    }

    private static string? WindFaultOf(int id, BuffInfo? buff)
    {
        if (buff == null) return $"BuffExchangeInfos has no wind {id}.";
        // WindNames is drawn from the keys of Handlers, so the clean name must be compared with
        // it, as FaultOf does too.
        return WindNames.Contains(buff.GetCleanBuffName())
            ? null
            : $"the \"BuffName\" of wind {id} must be one of {string.Join(", ", WindNames)}.";
    }

    /// <summary>
    /// Goes through the buffs of each season, so a text that two of them share is reported for
    /// both.
    /// </summary>
    private static IEnumerable<Mistake> SeasonTexts(GameContent content) =>
        from season in content.Table<GoldPassEventCollection>().GoldPassEventData
        from buff in season.AllBuffs
        let text = BuffName.InfoTextOf(buff.BuffName)
        where !content.FirstTexts.ContainsKey(text)
        select Mistake.InTable<GoldPassEventCollection>($"Id {season.Id}", $"the text \"{text}\" is missing.");

    /// <summary>
    /// The order counts: without a handler there is no telling which parameters are needed, and
    /// whether their values exist is asked only once all of them are there.
    /// </summary>
    private static string? FaultOf(GameContent content, BuffInfo buff)
    {
        if (!Handlers.TryGetValue(buff.GetCleanBuffName(), out var handler)) return $"nobody knows the buff \"{buff.BuffName}\".";
        var given = buff.BuffParameters.Values;
        // Find gives null if nothing is missing, and also for a handler that needs nothing.
        if (Array.Find(ParametersOf(handler), name => !given.ContainsKey(name)) is { } missing)
            return $"its \"{buff.BuffName}\" needs a \"{missing}\" in \"BuffParameters\".";
        // Writes the parameters as text and reads them back. If the two differ, a sign that
        // separates them stood inside a name, and a save would give back another buff.
        if (!new KeyValueParameters($"{buff.BuffParameters}").Equals(buff.BuffParameters))
            return $"its \"{buff.BuffName}\" is kept in saves, so no name in \"BuffParameters\" may hold \":\" or \"_\".";
        // A value of 0.5 passes, and 1 is already too much.
        if (handler == typeof(SetEnergyIncreasePeriodBuffHandler) && buff.Value >= 1)
            return $"the \"Value\" of its \"{buff.BuffName}\" must be below 1: that share of the time energy still takes.";
        // Looks at all given parameters, not only at the needed ones. Of several wrong ones the
        // first is told.
        return given.Where(parameter => !Exists(content, buff, parameter.Key, parameter.Value))
            .Select(parameter => $"its \"{buff.BuffName}\" is for the {parameter.Key} \"{parameter.Value}\", which doesn't exist.")
            .FirstOrDefault();
    }

    private static string[] ParametersOf(Type handler)
    {
        // Asked first, so whatever derives from BuildingBuffHandler needs these two, even if a
        // later line names it.
        if (handler.IsAssignableTo(typeof(BuildingBuffHandler))) return [MAP_ITEM_TYPE, MAP_ITEM_SUB_TYPE];
        if (handler == typeof(MultiplyRecipeBuffHandler)) return [MAP_ITEM_TYPE, MAP_ITEM_SUB_TYPE, RECIPE_ITEM];
        if (handler == typeof(SpeedUpProductionsBuffHandler) || handler == typeof(TravelTimeReductionBuffHandler)) return [MAP_ITEM_TYPE];
        return handler == typeof(GiveRewardPackWithTimeoutBuffHandler) ? [REWARD_PACK_NAME] : [];
    }

    /// <summary>
    /// A sub type counts only together with the kind that the same buff names. Without a
    /// MAP_ITEM_TYPE it is compared with an empty text, which no kind equals, so it doesn't exist.
    /// Keys that aren't listed here pass unchecked.
    /// </summary>
    private static bool Exists(GameContent content, BuffInfo buff, string parameter, string value) => parameter switch
    {
        MAP_ITEM_TYPE => Enum.TryParse<MapItemType>(value, out var type) && type != MapItemType.None,
        MAP_ITEM_SUB_TYPE => content.Buildings().Exists(building =>
            building.SubType == value && $"{building.Kind}" == buff.BuffParameters.GetOptionalParam(MAP_ITEM_TYPE, "")),
        RECIPE_ITEM or RESOURCE_ITEM_TYPE =>
            int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var good) && content.Goods.ContainsKey(good),
        REWARD_PACK_NAME => content.Table<RewardPackCollection>().PacksByName.ContainsKey(value),
        _ => true,
    };
}
