using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buffs;

/// <summary>Gives all buffs of one name their meaning. Its class is named after them, see <see cref="BuffName"/>.</summary>
public interface IBuffHandler
{
    BuffType BuffType { get; set; }

    /// <summary>Its effect outlives the game, so the buff is saved and goes on without a second effect.</summary>
    bool IsCloudSaveEnabled { get; set; }

    /// <summary>The services that it needs from the start are there.</summary>
    bool IsReady();

    /// <summary>Whatever the buff does beyond answering those who ask for it.</summary>
    void OnBuffAdded(KeyValueParameters parameters, float value);
    void OnBuffRemoved(KeyValueParameters parameters, float value);

    string GetInfoTranslation(BuffInfo info);
    string GetBubbleInfoTranslation(BuffInfo info);
    string GetTitleTranslation(BuffInfo info);
    string GetThumbnailEffectText(float value);
    void SetThumbnailSprite(Image image, BuffInfo info, Action<bool>? callback);

    /// <summary>As the player reads it.</summary>
    string GetValue(float value);
}

/// <summary>Its buffs work on buildings.</summary>
public interface IMapItemTypeSubtypeBuffHandler : IBuffHandler
{
    bool CanBuff(KeyValueParameters parameters, MapItemType type, string subType);
}

/// <summary>Its buffs work on a recipe of a building.</summary>
public interface IRecipeBuffHandler : IBuffHandler
{
    bool CanBuff(KeyValueParameters parameters, MapItemDefinition mapItemDefinition, RecipeBase recipe);
}

/// <summary>Its buffs work on what the player gets.</summary>
public interface IExchangeBuffHandler : IBuffHandler
{
    bool CanBuff(KeyValueParameters parameters, ExchangeData exchangeData);
}

/// <summary>Something happens at the end of each period, and the buff goes on.</summary>
public interface ITimerDependentBuffHandler : IBuffHandler
{
    void OnTimerFinished(KeyValueParameters parameters, float value);
}

/// <summary>Its buffs belong to an event, which shows them by a small icon.</summary>
public interface IEventBuffHandler
{
    void SetIconSprite(Image image, BuffInfo info, Action<bool>? callback);
}
