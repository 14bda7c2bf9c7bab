/*
 * Sets up the season feature: registers its templates, puts its button on the HUD and binds the
 * services and helpers that carry a season. The helpers are bound as single objects, so whoever
 * injects one works on the same state. Two small classes at the end answer for the season
 * elsewhere: how a pass looks among exchanges, and which decorations the season gives.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Season.Popup;

namespace BrindleCove.Game.Live.Season;

public sealed class SeasonInstaller : FeatureInstaller
{
    private const int BelowIsland = 1;

    public override void RegisterTemplates() => SeasonTemplates.Register();

    public override void AddToHud(SceneBuilder b, HudController hud) =>
        b.DockButton<GoldPassArea>(hud, HudAreaType.GoldPass, "season-token", BelowIsland, ScoreType.GoldPassEventScore);

    public override void InstallBindings()
    {
        BindService<GoldPassManager>();
        BindService<GoldPassSpendGainListener>();
        BindService<GoldPassOfferManager>();
        BindService<GoldPassThemeProvider>();
        BindService<GoldPassEventSignalListener>();
        // Must stay single: progress and season are held in its memory, and a second book would
        // save its own progress over that of the first.
        Container.BindSelf<SeasonBook>().AsObject().Single();
        Container.BindSelf<GoldPassScoreController>().AsObject().Single();
        Container.BindSelf<GoldPassGifts>().AsObject().Single();
        Container.BindSelf<GoldPassThemeApplier>().AsObject().Single();
        Container.BindSelf<PremiumRewards>().AsObject().Single();
        Container.BindSelf<SeasonBuffs>().AsObject().Single();
        // Keeps an unsaid goodbye until the player can see windows; with two objects, one would
        // hold gifts that the other is asked for.
        Container.BindSelf<SeasonFarewell>().AsObject().Single();
        Container.BindSelf<SeasonReminders>().AsObject().Single();
        Container.BindSelfAndInterfaces<SeasonPassLook>().AsObject().Single();
        Container.BindSelfAndInterfaces<GoldPassTokenIconChanger>().AsObject().Single();
        Container.BindSelfAndInterfaces<SeasonDecorations>().AsObject().Single();
    }
}

/// <summary>The pass, where it is a purchase or a present.</summary>
public sealed class SeasonPassLook : IExchangeLook
{
    public int Type => ExchangeType.GoldPass;

    public bool TrySetIcon(Image image, ExchangeData exchange)
    {
        // The exchange isn't looked at: every pass has the same crown.
        image.Sprite = Pictures.Icon("crown");
        return true;
    }

    public string GetNameTranslationKey(int subType) => "bank.pass.title";
}

/// <summary>Decorations that this season gives.</summary>
public sealed class SeasonDecorations : IDecorationSource
{
    [Inject] private readonly GoldPassManager _goldPassManager = null!;

    public DecorationItemCategory Category => DecorationItemCategory.GoldPass;

    /// <summary>
    /// Between seasons the answer is no, without a look at the rewards.
    /// </summary>
    public bool Gives(int decorationType) =>
        _goldPassManager.IsEventActive() && _goldPassManager.IsGoldPassContainsReward(ExchangeType.DecorationItem, decorationType);
}
