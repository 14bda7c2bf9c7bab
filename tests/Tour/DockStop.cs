using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Economy.Rewards.Balloon;
using BrindleCove.Game.Economy.Rewards.Track;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Frame;
using BrindleCove.Game.Live.Presents.Popup;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>Many buttons at the edges of the screen, in all their looks, and the parts that live windows share.</summary>
public sealed class DockStop : ITourStop
{
    public int Order => 695;

    public void Visit(Album album)
    {
        foreach (var size in ((int, int)[])[Album.Size, (1280, 720)])
        {
            using var game = TestGame.Start(options =>
                (options.Picture, options.Island, options.Parts) = (size, "Base", new GameParts(typeof(DockStop).Assembly)));
            game.TapTitleAway();
            var now = Timestamp.GetServerTimeInSeconds();
            game.Get<FakeDockButton<sbyte>>().Show(DockLook.Now(now + 571000, gifts: 1));
            game.Get<FakeDockButton<byte>>().Show(DockLook.Now(now + 1060000, gifts: 12));
            game.Get<FakeDockButton<short>>().Show(DockLook.Soon(now + 191000, "Not yet. Soon."));
            game.Get<FakeDockButton<ushort>>().Show(DockLook.Waiting("Level 13", "From level 13. You're on your way."));
            game.Get<FakeDockButton<int>>().Show(DockLook.Now());
            game.Get<FakeDockButton<uint>>().Show(DockLook.Now(now + 70800));
            game.Get<FakeDockButton<long>>().Show(DockLook.Waiting("Counting", "They're still counting."));
            game.Get<FakeDockButton<ulong>>().Show(DockLook.Now(now + 7080));
            game.Get<RewardedAdHudManager>().CheatActivateHud();
            game.Seconds(5);
            album.Add(game, "dock");
            game.OpenDock();
            var place = game.Get<FakeDockButton<ushort>>().Parts.Button.Transform.Position;
            game.Loop.Finger.Tap(new(place.X, place.Y));
            game.Seconds(0.6f);
            album.Add(game, "dock-open");
        }

        using var pieces = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        pieces.TapTitleAway();
        var panel = Panel.Create(pieces.Get<HudController>().InFrontOfPopupsLayer);
        pieces.Seconds(1);
        album.Add(pieces, "live-pieces");
        pieces.Get<InfoBalloonManager>().OnClick(panel, [new(2, 1, 500), new(2, 2, 5), new(2, 3, 20), new(3, 60, 3), new(3, 1200, 2)]);
        pieces.Seconds(1);
        album.Add(pieces, "balloon");
    }

    private static Template<RectTransform> Panel { get; } = new("Panel", b =>
    {
        var panel = b.Slice(b.New<RectTransform>("Root"), "panel", 1000, 940).CenteredAt(Align.MiddleCenter, -300, 0);
        var bar = b.RewardBar(panel, 800).At(Align.UpperCenter, 0, -110);
        bar.Object.Add<Filler>().Bar = bar;
        var states = Enum.GetValues<JobState>();
        for (var i = 0; i < states.Length; i++)
        {
            var row = b.JobRow(panel, 880, 114);
            row.Ground.At(Align.UpperCenter, 0, -220 - (i * 122));
            row.QuestInfoText.Text = states[i].ToString();
            row.QuestIcon.Sprite = Pictures.Icon("wheat");
            row.NewBadge.SetActive(i == 0);
            row.Show(states[i], i == 0 ? 3 : 8, 8);
        }

        var looks = Enum.GetValues<GiftLook>();
        for (var i = 0; i < looks.Length; i++)
        {
            var card = b.GiftCard(panel, 140, 170);
            card.Ground.At(Align.LowerLeft, 40 + (i * 150), 50);
            (card.Gift.Icon.Sprite, card.Gift.Text.Text) = (Pictures.Icon("gem"), "5");
            card.Show(looks[i]);
        }

        var steps = b.StepBar(panel, 5, 300).At(Align.LowerRight, -40, 180);
        steps.Init(3);
        return (RectTransform)panel.Transform.Parent!;
    });

    private sealed class Filler : Component
    {
        public RewardBar Bar { get; set; } = null!;

        protected override void OnStart()
        {
            Bar.Activate(
                new(),
                [
                    new() { Id = 1, Target = 10, Rewards = [new(2, 1, 100)] }, new() { Id = 2, Target = 30, Rewards = [new(2, 3, 19)] },
                    new() { Id = 3, Target = 50, Rewards = [new(2, 2, 3), new(3, 1200, 2)] },
                    new() { Id = 4, Target = 75, Rewards = [new(3, 60, 6)] },
                ], 41, "", new());
        }
    }
}

/// <summary>As many as a busy week has.</summary>
public sealed class DockStopInstaller : FeatureInstaller
{
    public override void AddToHud(SceneBuilder b, HudController hud)
    {
        b.DockButton<FakeDockButton<sbyte>>(hud, HudAreaType.Event, "event-snowglobe-isle", 0).NameKey = "merge.help.title";
        b.DockButton<FakeDockButton<byte>>(hud, HudAreaType.GoldPass, "season-token", 1).NameKey = "bank.pass.title";
        b.DockButton<FakeDockButton<short>>(hud, HudAreaType.Leaderboard, "trade-race-cup", 2).NameKey = "board.race.title";
        b.DockButton<FakeDockButton<ushort>>(hud, HudAreaType.Leaderboard, "trade-race-cup", 3).NameKey = "board.energy.title";
        b.DockButton<FakeDockButton<int>>(hud, HudAreaType.Offer, "basket", 4).NameKey = "hud.name.baskets";
        b.DockButton<FakeDockButton<uint>>(hud, HudAreaType.ChainOffer, "ship-warning", 5).NameKey = "chain.offer.name";
        b.DockButton<FakeDockButton<long>>(hud, HudAreaType.BuffEvent, "energy", 6).NameKey = "board.energy.title";
        b.DockButton<FakeDockButton<ulong>>(hud, HudAreaType.Slot, "clover", 7).NameKey = "building.EchoCave";
    }

    public override void InstallBindings() { }
}
