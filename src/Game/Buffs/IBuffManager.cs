using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buffs;

/// <summary>
/// The advantages that the player has: shorter times, more places, cheaper clearing. Whoever grants them says when they
/// end; whoever is concerned asks here. Without a buff the answer is what changes nothing: 1 for multiplied recipes, else 0.
/// </summary>
public interface IBuffManager : INeededForPlay
{
    /// <summary>Equal buffs add up where all are asked for. One that is granted again after a start has no second effect.</summary>
    void AddBuff(string buffName, KeyValueParameters parameters, float value);

    /// <summary>Ends one buff of this kind. Nothing happens if there is none.</summary>
    void RemoveBuff(string buffName, KeyValueParameters parameters, float value);

    /// <summary>Forgets all active buffs; their lasting effects stay.</summary>
    void DeleteActiveBuffs();

    /// <summary>The value of the first active buff of this type, or what the remote settings say instead.</summary>
    float GetBuff(BuffType buffType);

    /// <summary>All buffs together that apply to this building.</summary>
    float GetBuff(MapItemDefinition mapItemDefinition, BuffType buffType);
    float GetBuff(MapItemType type, string subType, BuffType buffType);

    /// <summary>All buffs together that apply to this recipe in this building.</summary>
    float GetBuff(MapItemDefinition mapItemDefinition, RecipeBase recipe, BuffType buffType);

    /// <summary>The first buff that applies to this exchange.</summary>
    int GetBuff(ExchangeData exchangeData, BuffType buffType);
    float GetDefaultValueForBuffType(BuffType buffType);

    List<BuffModel> GetActiveBuffsOfType(MapItemType type, string subType, BuffType buffType);

    /// <summary>Those that belong to a buff event.</summary>
    List<BuffModel> GetActiveEventBuffs();
    bool IsBuffAdded(string buffName, KeyValueParameters parameters, float value);
    bool IsBuffExists(string buffName);

    /// <summary>All buffs of this name together, without fractions. The name is that of its handler, such as "IncreaseEnergyCap".</summary>
    int GetTotalBuffValue(string buffName);

    /// <summary>The value of each buff of this name that is in force.</summary>
    IEnumerable<float> GetBuffValues(string buffName);

    /// <exception cref="KeyNotFoundException">There are no such buffs.</exception>
    IBuffHandler GetBuffHandler(string buffName);
    IEventBuffHandler? GetEventBuffHandler(string buffName);
    BuffType GetBuffType(string buffName);

    /// <summary>Its lasting effect is part of the save.</summary>
    bool IsBuffTypeSavedToCloud(string buffName);

    /// <summary>Granted by a reward or a wind, with an end of its own.</summary>
    bool IsExchangeBuff(string buffName);

    TimerIdentifier GenerateTimerIdentifier(BuffModel buff);

    /// <summary>The buff ends after this time, or its period, if it has one.</summary>
    void StartTimer(string buffName, KeyValueParameters parameters, float value, float duration);

    /// <summary>As <see cref="StartTimer"/>, and marks the name of the info, so that equal buffs each have their own end.</summary>
    void StartTimerAndPreventDuplicate(BuffInfo info, float duration);

    /// <summary>Its clock ends at that moment, also if it was wrong for a while. Saves don't keep this: say so at each start.</summary>
    void EndAt(BuffModel buff, DateTime end);
    bool IsBuffTimerExists(BuffModel buff);

    /// <summary>0 for a buff without an end.</summary>
    float GetRemainingTimeInSeconds(BuffInfo info);

    string GetInfoTranslation(BuffInfo info);
    string GetBubbleInfoTranslation(BuffInfo info);
    string GetTitleTranslation(BuffInfo info);

    /// <summary>What it brings in a word: "+1", "-25%".</summary>
    string GetThumbnailEffectText(BuffInfo info);

    /// <param name="image">Gets the picture.</param>
    /// <param name="info">Whose picture.</param>
    /// <param name="callback">Told whether there is one.</param>
    void SetThumbnailSprite(Image image, BuffInfo info, Action<bool>? callback = null);

    /// <summary>The small icon, which only buffs of events have.</summary>
    void SetIconSprite(Image image, BuffInfo info, Action<bool>? callback = null);
}

public static class BuffManagerExtensions
{
    /// <summary>What is left to pay of a price that such a buff lowers: 0.75 for a quarter less, and never below 0.</summary>
    public static float ShareToPay(this IBuffManager buffs, BuffType buffType) => Math.Max(0, 1 - buffs.GetBuff(buffType));

    /// <summary>What is left to pay of a price in whole gems or energy.</summary>
    public static int Reduce(this IBuffManager buffs, BuffType buffType, int price) =>
        (int)MathF.Ceiling(buffs.ShareToPay(buffType) * price);

    /// <summary>What a gift becomes that such a buff makes larger.</summary>
    public static int Enlarge(this IBuffManager buffs, BuffType buffType, float amount) =>
        (int)MathF.Ceiling((1 + buffs.GetBuff(buffType)) * amount);

    public static void AddBuff(this IBuffManager buffs, BuffInfo info) => buffs.AddBuff(info.BuffName, info.BuffParameters, info.Value);
    public static void RemoveBuff(this IBuffManager buffs, BuffInfo info) =>
        buffs.RemoveBuff(info.BuffName, info.BuffParameters, info.Value);
    public static void RemoveBuff(this IBuffManager buffs, BuffModel buff) =>
        buffs.RemoveBuff(buff.BuffName, buff.BuffParameters, buff.Value);

    public static void AddBuff<T>(this IBuffManager buffs, KeyValueParameters parameters, float value) where T : IBuffHandler =>
        buffs.AddBuff(BuffName.Of<T>(), parameters, value);

    public static void RemoveBuff<T>(this IBuffManager buffs, KeyValueParameters parameters, float value) where T : IBuffHandler =>
        buffs.RemoveBuff(BuffName.Of<T>(), parameters, value);

    public static bool IsBuffAdded<T>(this IBuffManager buffs, KeyValueParameters parameters, float value) where T : IBuffHandler =>
        buffs.IsBuffAdded(BuffName.Of<T>(), parameters, value);

    public static bool IsBuffExists<T>(this IBuffManager buffs) where T : IBuffHandler => buffs.IsBuffExists(BuffName.Of<T>());
    public static int GetTotalBuffValue<T>(this IBuffManager buffs) where T : IBuffHandler => buffs.GetTotalBuffValue(BuffName.Of<T>());
}
