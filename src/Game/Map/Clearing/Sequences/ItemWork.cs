using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Clearing.Sequences;

/// <summary>Somebody stands before an item and works on it: the blows shake it, and it sounds as it should.</summary>
public sealed class ItemWork
{
    /// <summary>Also where ruins and the ship are mended.</summary>
    public const string DebrisSound = "debrisClear";

    [Inject] private readonly CharacterAnimationManager _characterAnimationManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    /// <param name="mapItem">What they work on.</param>
    /// <param name="character">Who.</param>
    /// <param name="onHalfway">Always called, and before the end, also if they are interrupted.</param>
    /// <param name="onComplete">They have finished, or were interrupted.</param>
    public void Begin(MapItem mapItem, CharacterController character, Action onHalfway, Action onComplete)
    {
        var model = character.GetModel();
        model.TargetRotation = FindCharacterRotationToMapItemPosition(model.CellPosition, mapItem.Definition.Rect.Center);
        var isHalfDone = false;
        if (!character.Object.ActiveInHierarchy) Complete(); // they have gone aboard meanwhile
        else _characterAnimationManager.PlayWorkAnimation(character, mapItem.Definition.ItemType, Complete,
            () => MapItemShake.Start(mapItem), FinishHalf);

        void FinishHalf()
        {
            if (isHalfDone) return;
            isHalfDone = true;
            onHalfway();
        }

        void Complete()
        {
            FinishHalf();
            model.TurnToPlayer();
            onComplete();
        }
    }

    public void PlayRemoveSound(MapItemDefinition definition) => _soundManager.PlaySoundIfExists(SoundOf(definition));

    /// <summary>Degrees from a cell towards a point of the map.</summary>
    public static float FindCharacterRotationToMapItemPosition(Vector2I cell, Vector2 point)
    {
        var away = point - cell.ToVector2() - new Vector2(0.5f);
        return away == Vector2.Zero
            ? CharacterFacing.Up.ToRotation()
            : CharacterFacingExtensions.GetTargetRotationFromDiff(new(MathF.Sign(away.X), MathF.Sign(away.Y))).ToRotation();
    }

    public static string SoundOf(MapItemDefinition definition) => definition.ItemSubType switch
    {
        "Wreck_Debris_01" or "Wreck_Debris_02" or "Wreck_Debris_03" or "WreckPlank" or "Sword" => DebrisSound,
        "GardenGate" => MomentSounds.LockSound,
        "BrokenSail" or "TangledSail" => "questItemCollect",
        _ => "mapItemClear_" + definition.ItemType,
    };
}
