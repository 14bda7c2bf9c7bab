/*
 * Carries what EncounterPopup needs to play one encounter, and names the sounds it uses. The model
 * is shared, not copied, so a turn played in the window shows in whatever else holds it.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Encounters.Popup;

public sealed class EncounterPopupData(MapItem mapItem, EncounterInfo encounterInfo, EncounterModel encounterModel)
    : PopupData(nameof(EncounterPopup))
{
    public MapItem MapItem => mapItem;
    public EncounterInfo EncounterInfo => encounterInfo;
    public EncounterModel EncounterModel => encounterModel;
}

/// <summary>The sounds of a turn.</summary>
public static class EncounterViewConstants
{
    public const string PrizeWheelSpinTick = "prizeWheelSpinTick";
    public const string HealPotion = "encounterHealPotion";
    public const string DamagePotion = "encounterDamagePotion";
    public const string PotionDamageEffect = "encounterPotionDamageEffect";
    public const string Heal = "encounterHeal";
    public const string Damage = "encounterDamage";

    /// <summary>
    /// The popup loads and unloads by this list, so a new sound must be added here too.
    /// </summary>
    public static IReadOnlyList<string> All { get; } = [PrizeWheelSpinTick, HealPotion, DamagePotion, PotionDamageEffect, Heal, Damage];
}
