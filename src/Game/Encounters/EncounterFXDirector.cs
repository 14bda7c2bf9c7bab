/*
 * Plays particles, hops, sounds and vibration at one encounter on the map. The two healing methods
 * share ShowHealing. The two damage methods share ShowBlows and differ in rhythm and sound. Later
 * steps are delayed tweens tied to this behaviour, and no method waits for them: each returns at
 * once, so a caller who wants something to follow the effects has to time it.
 */
using BrindleCove.Framework.Ui.Haptics;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Encounters.Popup;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Behaviours;

namespace BrindleCove.Game.Encounters;

/// <summary>What is seen and heard at the encounter itself when somebody was healed or fed, is glad, and goes.</summary>
public sealed class EncounterFXDirector : MapItemBehaviour
{
    private const float EffectSeconds = 2;
    private const float HopSeconds = 0.45f;
    private const int Blows = 3;

    [Inject] private readonly IMapFxManager _mapFxManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly HapticFeedbackManager _hapticFeedbackManager = null!;

    public EncounterFXSettings Settings { get; set; } = new();

    /// <summary>
    /// There is nothing to load or look up, so it is ready at once.
    /// </summary>
    public override void Init() => IsInitialized = true;

    public void PlaySpinHealFX()
    {
        ShowHealing();
        _soundManager.PlaySoundIfExists(EncounterViewConstants.Heal);
    }

    public void PlayPotionHealFX()
    {
        ShowHealing();
        _soundManager.PlaySoundIfExists(EncounterViewConstants.HealPotion);
        _soundManager.PlaySoundIfExists(EncounterViewConstants.Heal);
    }

    public void PlaySpinDamageFX() => ShowBlows(Settings.SpinConsecutiveAttackInterval, EncounterViewConstants.Damage);

    public void PlayPotionDamageFX()
    {
        // Heard once for the potion itself, whereas the sound passed on below is repeated with
        // each blow.
        _soundManager.PlaySoundIfExists(EncounterViewConstants.DamagePotion);
        ShowBlows(Settings.PotionConsecutiveAttackInterval, EncounterViewConstants.PotionDamageEffect);
    }

    /// <summary>Sparkles, and a hop for joy.</summary>
    private void ShowHealing()
    {
        Show(ClearingEffects.Sparkles);
        MapItem.OnClick();
        // The second hop starts 0.45 seconds after the first, the same pace as in the other
        // effects.
        Tween.Delay(HopSeconds, MapItem.OnClick).On(this);
    }

    /// <summary>They can't stand still.</summary>
    public void PlayJoyFX(float seconds)
    {
        // With 1 second, hops start at 0, 0.45 and 0.9, and the sparkles come at 0.5. With 0 there
        // is no hop, but the sparkles still come.
        for (var time = 0f; time < seconds; time += HopSeconds) Tween.Delay(time, MapItem.OnClick).On(this);
        Tween.Delay(seconds / 2, () => Show(ClearingEffects.Sparkles)).On(this);
    }

    /// <summary>Nobody who was helped simply vanishes.</summary>
    public void PlayFarewellFX()
    {
        Show(ClearingEffects.Stars);
        Show(ClearingEffects.Dust);
    }

    /// <summary>What flies here is food, and it is eaten bite by bite.</summary>
    private void ShowBlows(float interval, string sound)
    {
        for (var i = 0; i < Blows; i++)
        {
            // With the default settings blows fall at 0, 0.1 and 0.2 seconds for a spin, and at 0,
            // 0.3 and 0.6 for a potion. The delay is worked out before the lambda runs, so the
            // loop variable isn't captured.
            Tween.Delay(i * interval, () =>
            {
                Show(ClearingEffects.Glints);
                _soundManager.PlaySoundIfExists(sound);
                _hapticFeedbackManager.PlayFeedback(HapticPreset.MediumImpact);
            }).On(this);
        }

        // Hops have a loop of their own because they keep to 0, 0.45 and 0.9 seconds, however fast
        // the blows follow each other.
        for (var i = 0; i < Blows; i++) Tween.Delay(i * HopSeconds, MapItem.OnClick).On(this);
    }

    private void Show(Template<ParticleEmitter> effect) =>
        _mapFxManager.CreateFX(effect, MapItem.Definition.Rect.Center, 1, EffectSeconds);
}

/// <summary>Seconds between blows.</summary>
public sealed record EncounterFXSettings(float SpinConsecutiveAttackInterval = 0.1f, float PotionConsecutiveAttackInterval = 0.3f);
