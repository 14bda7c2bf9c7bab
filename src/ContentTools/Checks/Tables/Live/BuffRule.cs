/*
 * Checks buffs wherever they stand in the content, and then what rewards, weekends and seasons ask
 * of them in addition. The handlers of the game are the measure: they are gathered once by buff
 * name, and a buff's name leads to the handler that tells which parameters, values and pictures it
 * needs. Check joins four passes. Two of them use a FaultOf method, which gives the first fault or
 * null, so a buff with several faults shows the next one only when the first is mended.
 */
using System.Globalization;
using System.Text.Json;
using BrindleCove.ContentTools.Build;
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

namespace BrindleCove.ContentTools.Checks.Tables.Live;

/// <summary>
/// The game knows each buff, and each says what it works on. A building asks all that a player has: one that can't answer stops the work
/// everywhere.
/// </summary>
public sealed class BuffRule : IContentRule
{
    /// <summary>
    /// GiveRewardPackWithTimeoutBuffHandler takes its value in seconds, and this is the step in
    /// which that value may grow.
    /// </summary>
    private const int SecondsInHour = 3600;

    /// <summary>Who gives the buffs of that name their meaning.</summary>
    private static readonly Dictionary<string, BuffHandler> Handlers =
        Participants.Of<BuffHandler>().ToDictionary(handler => BuffName.Of(handler.GetType()));

    /// <summary>Only these are shown while a weekend lasts, and taken back after it.</summary>
    private static readonly string[] WindNames =
        [.. Handlers.Where(buff => buff.Value is IEventBuffHandler).Select(buff => buff.Key)];

    /// <summary>Their value is a share of a time or a price. All of it would leave nothing, or change nothing.</summary>
    private static readonly BuffType[] Shares =
        [BuffType.TimeMultiplier, BuffType.TimeAccelerator, BuffType.EnergyRequirement, BuffType.GemRequirement];

    /// <summary>
    /// The passes don't lean on each other's results. A name without a handler is reported by the
    /// first, and the second lets it go by, as a missing handler is no ITimerDependentBuffHandler.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content) =>
        [.. Buffs(content), .. Endless(content), .. Winds(content), .. SeasonTexts(content)];

    /// <summary>
    /// Buffs are known by their fields, not by their table, so those nested deep in other rows are
    /// found too. One of the two names is enough, or a buff that lacks the other would slip
    /// through.
    /// </summary>
    private static IEnumerable<Mistake> Buffs(GameContent content) =>
        from row in content.Rows
        from part in row.Parts()
        where part.ContainsKey(nameof(BuffInfo.BuffName)) || part.ContainsKey(nameof(BuffInfo.BuffParameters))
        let fault = FaultOf(content, part.Deserialize<BuffInfo>(ContentFormat.Options)!)
        where fault != null
        select row.Wrong(fault);

    /// <summary>A reward ends with its clock. Buffs with periods go on after each: only a season takes its own back, at its end.</summary>
    private static IEnumerable<Mistake> Endless(GameContent content) =>
        from buff in content.Table<BuffInfoExchangeMapCollection>().Buffs
        where Handlers.GetValueOrDefault(buff.BuffInfo.GetCleanBuffName()) is ITimerDependentBuffHandler
        select Mistake.InTable<BuffInfoExchangeMapCollection>($"BuffKey {buff.BuffKey}",
            $"\"{buff.BuffInfo.BuffName}\" would never end. Only seasons and upgrades can give it.");

    /// <summary>
    /// Each wind of a weekend is held against the buff its Id stands for and against the length of
    /// that weekend.
    /// </summary>
    private static IEnumerable<Mistake> Winds(GameContent content)
    {
        // An Id that isn't in the dictionary becomes null below, and FaultOf turns that into a
        // mistake instead of a crash.
        var buffs = content.Table<BuffInfoExchangeMapCollection>().GetBuffInfoDictionary();
        return from weekend in content.Table<BuffEventCollection>().BuffEvents
               from wind in weekend.Buffs
               let fault = FaultOf(weekend, wind, buffs.GetValueOrDefault(wind.Id))
               where fault != null
               select Mistake.InTable<BuffEventCollection>($"EventID {weekend.EventID}", fault);
    }

    /// <summary>
    /// The order matters: the buff must be there before its name can be asked for.
    /// </summary>
    private static string? FaultOf(BuffEventData weekend, BuffData wind, BuffInfo? buff)
    {
        if (buff == null) return $"BuffExchangeInfos has no wind {wind.Id}.";
        // A buff may be sound in itself and still not fit here, if its handler is no
        // IEventBuffHandler.
        if (!WindNames.Contains(buff.GetCleanBuffName()))
            return $"the \"BuffName\" of wind {wind.Id} must be one of {string.Join(", ", WindNames)}.";
        // A wind may end together with its weekend, but not later. In a weekend of 172800 seconds,
        // a delay and a lifetime of 1440 minutes each come to just 172800 and pass; one minute
        // more makes 172860 and is a mistake.
        return wind.StartDelayInSeconds + wind.LifetimeInSeconds > weekend.EndDate - weekend.StartDate
            ? $"wind {wind.Id} would outlive it. \"StartDelay\" and \"Lifetime\" are minutes."
            : null;
    }

    /// <summary>
    /// The key of the text is made from the buff's name, so a new buff in a season needs a text of
    /// its own. It is looked up in FirstTexts only.
    /// </summary>
    private static IEnumerable<Mistake> SeasonTexts(GameContent content) =>
        from season in content.Table<GoldPassEventCollection>().GoldPassEventData
        from buff in season.AllBuffs
        let text = BuffName.InfoTextOf(buff.BuffName)
        where !content.FirstTexts.ContainsKey(text)
        select Mistake.InTable<GoldPassEventCollection>($"Id {season.Id}", $"the text \"{text}\" is missing.");

    /// <summary>
    /// Goes from the general to the particular and stops at the first fault. The handler must be
    /// found first, since most of the later steps ask it.
    /// </summary>
    private static string? FaultOf(GameContent content, BuffInfo buff)
    {
        if (!Handlers.TryGetValue(buff.GetCleanBuffName(), out var handler)) return $"nobody knows the buff \"{buff.BuffName}\".";
        var given = buff.BuffParameters.Values;
        // Only absent names are caught here; whether a given value means anything is left to
        // Exists at the end.
        if (Array.Find(ParametersOf(handler), name => !given.ContainsKey(name)) is { } missing)
            return $"its \"{buff.BuffName}\" needs a \"{missing}\" in \"BuffParameters\".";
        // The parameters are written as text and read back, and must come out equal. This tries
        // the very form that saves use, so it needs no list of forbidden signs.
        if (!new KeyValueParameters($"{buff.BuffParameters}").Equals(buff.BuffParameters))
            return $"its \"{buff.BuffName}\" is kept in saves, so no name in \"BuffParameters\" may hold \":\" or \"_\".";
        if (handler is MultiplyProductionsBuffHandler)
            return $"its \"{buff.BuffName}\" changes nothing. \"{BuffName.Of<MultiplyRecipeBuffHandler>()}\" does.";
        // 0.2 passes, 1 and above don't. Other types of buffs are left alone, as their value need
        // not be a share.
        if (Shares.Contains(handler.BuffType) && buff.Value >= 1)
            return $"the \"Value\" of its \"{buff.BuffName}\" is a share, such as 0.2 for a fifth, and must be below 1.";
        // 3600 and 7200 pass. 5400 leaves 1800 over and is refused, and so is 0, which the
        // remainder alone would let through.
        if (handler is GiveRewardPackWithTimeoutBuffHandler && (buff.Value < SecondsInHour || buff.Value % SecondsInHour != 0))
            return $"the \"Value\" of its \"{buff.BuffName}\" is in seconds, and players read whole hours. Write 3600 for one.";
        // An empty Thumbnail means that the handler asks for no picture.
        if (handler.Thumbnail != "" && !content.Named.Has(BuffInfo.BUFF_THUMBNAILS_BUNDLE_NAME, handler.Thumbnail))
            return $"\"{BuffInfo.BUFF_THUMBNAILS_BUNDLE_NAME}\" has no picture \"{handler.Thumbnail}\" for its \"{buff.BuffName}\".";
        // Goes through what the buff was given, not what it needs, so a parameter too many is
        // looked at as well. The first that names nothing makes the fault.
        return given.Where(parameter => !Exists(content, buff, parameter.Key, parameter.Value))
            .Select(parameter => $"its \"{buff.BuffName}\" is for the {parameter.Key} \"{parameter.Value}\", which doesn't exist.")
            .FirstOrDefault();
    }

    /// <summary>
    /// The names stand in the order in which missing ones are reported. A handler without an arm
    /// here needs no parameters. Arms are tried from the top, so one for a derived class must stand
    /// above that for its base.
    /// </summary>
    private static string[] ParametersOf(BuffHandler handler) => handler switch
    {
        UnlockSuperProductBuffHandler => [MAP_ITEM_TYPE, MAP_ITEM_SUB_TYPE, RESOURCE_ITEM_TYPE],
        BuildingBuffHandler => [MAP_ITEM_TYPE, MAP_ITEM_SUB_TYPE],
        MultiplyRecipeBuffHandler => [MAP_ITEM_TYPE, MAP_ITEM_SUB_TYPE, RECIPE_ITEM],
        SpeedUpProductionsBuffHandler or TravelTimeReductionBuffHandler => [MAP_ITEM_TYPE],
        GiveRewardPackWithTimeoutBuffHandler => [REWARD_PACK_NAME],
        _ => [],
    };

    /// <summary>
    /// A sub type counts only together with the buff's own MAP_ITEM_TYPE: a building of that name
    /// but of another kind isn't enough. Goods are given as whole numbers and must be in the
    /// content. Names without an arm pass, since nothing here knows what they refer to.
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
