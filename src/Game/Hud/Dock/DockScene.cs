using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts.Durations;
using static BrindleCove.Framework.Ui.Texts.Durations.CountdownRuleSystem;

namespace BrindleCove.Game.Hud.Dock;

/// <summary>What a button of the dock is made of.</summary>
/// <param name="Content">All of it that can be seen.</param>
/// <param name="Button">The ring.</param>
/// <param name="Card">Beside the ring, with all that can be read. Many click on that.</param>
/// <param name="Clock">Runs also while the card is out of sight. Nobody sees it tick.</param>
/// <param name="Time">Says in words until when it stays.</param>
/// <param name="Text">Stands there instead.</param>
/// <param name="Stock">What the player can spend there.</param>
/// <param name="Badge">The number on the disc.</param>
public sealed record DockButtonParts(
    SceneObject Content, VelButton Button, Image Picture, VelButton Card, Label Name, TimeDifferenceUI Clock, SceneObject Time, Label Text,
    Label Stock, SceneObject Lock, Label Badge, SceneObject Glow)
{
    /// <param name="time">Server seconds.</param>
    /// <param name="format">Whether it ends or begins then.</param>
    public void Announce(long time, TimeFormat format) =>
        Clock.SetCountdownRuleset(InWords(format), Math.Max(0, time - Timestamp.GetServerTimeInSeconds()));
}

/// <summary>Builds the bell at the edge of the screen, and what lies in it.</summary>
public static class DockScene
{
    private const float BellSize = 108;
    private const float Size = 84;
    private const float CardHeight = 74;
    private const float TouchGap = (CardHeight - ScreenDock.RowHeight) / 2;
    private const float TextLeft = 52;
    private const float TextWidth = ScreenDock.CardWidth - TextLeft - 16;
    private const float TextHeight = 34;
    private const float StockWidth = 72;

    /// <summary>Before all who sign in at the dock.</summary>
    public static void AddDock(this SceneBuilder b, HudController hud)
    {
        var dock = hud.Object.Add<ScreenDock>();
        b.Container.BindSelf<ScreenDock>().AsInstance(dock);
        var bell = b.HudArea<DockBell>(hud, HudAreaType.Dock, BellSize, BellSize)
            .CenteredAt(Align.UpperRight, ScreenDock.BellPlace.X, ScreenDock.BellPlace.Y);
        (dock.Bell, bell.Dock, bell.NameKey) = (bell, dock, "hud.name.dock");
        bell.Content = b.Group(bell, "Content").Sized(0, 0).At(Align.MiddleCenter).Object;
        bell.Button = b.PictureButton<VelButton>(bell.Content.Transform, Pictures.Ui("round"), BellSize).CenteredAt(Align.MiddleCenter)
            .Named("BellButton");
        bell.Picture = b.Icon(bell.Button, "bell", BellSize * 0.62f).CenteredAt(Align.MiddleCenter, 0, 3);
        bell.TweenTarget = bell.Picture.RectTransform;
        bell.Badge = b.Badge(bell.Button, "", 44);
    }

    /// <summary>A button of which the dock takes care.</summary>
    /// <param name="hud">The buttons and counters of the screen.</param>
    /// <param name="type">Under which name it is hidden and lent.</param>
    /// <param name="icon">The picture in the ring; <c>Parts.Picture</c> may get another one later.</param>
    /// <param name="order">The smaller, the higher, among those that come at the same time. Later ones stand below.</param>
    /// <param name="tokens">See <see cref="DockButton.Tokens"/>.</param>
    public static T DockButton<T>(this SceneBuilder b, HudController hud, HudAreaType type, string icon, int order,
        params IReadOnlyList<int> tokens)
        where T : DockButton
    {
        var area = b.HudArea<T>(hud, type, Size, Size);
        area.CenteredAt(Align.UpperRight, 0, 0);
        (area.Order, area.Tokens, area.Dock) = (order, tokens, hud.Object.Get<ScreenDock>()!);
        area.Parts = b.MakeParts(area, icon,
            type is HudAreaType.Offer or HudAreaType.ChainOffer or HudAreaType.RewardedAd ? "round-shop" : "round-event");
        area.TweenTarget = area.Parts.Picture.RectTransform;
        area.Dock.Add(area);
        return area;
    }

    /// <summary>A name with nothing below it stands in the middle. The stock has its place in the same line.</summary>
    public static void ArrangeName(this DockButtonParts parts, bool isAlone, bool hasStock)
    {
        var top = isAlone ? -20 : -6;
        parts.Name.Sized(hasStock ? TextWidth - StockWidth : TextWidth, TextHeight).At(Align.UpperLeft, TextLeft, top);
        parts.Stock.At(Align.UpperRight, -18, top);
    }

    /// <param name="b">Builds it.</param>
    /// <param name="area">To which it belongs.</param>
    /// <param name="icon">In the ring.</param>
    /// <param name="ring">Its colour tells shops from what happens on the islands.</param>
    private static DockButtonParts MakeParts(this SceneBuilder b, Component area, string icon, string ring)
    {
        var content = b.Group(area, "Content").Sized(0, 0).At(Align.MiddleCenter);
        var ground = b.Card(content, ScreenDock.CardWidth, CardHeight, 0.7f)
            .CenteredAt(Align.MiddleCenter, ScreenDock.CardWidth / 2, 0).Named("Card");
        ground.TakesTouches = true;
        var card = ground.Object.Add<VelButton>();
        // A click between two cards is meant for one of them
        b.New<Image>("Touch", card.Transform).Filling(new Insets(0, TouchGap, 0, TouchGap)).Color = Color.Clear;
        var name = b.Label(card, TextStyle.Heading.Sized(27).Aligned(Align.MiddleLeft).OneLine, "", TextWidth, TextHeight)
            .At(Align.UpperLeft, TextLeft, -6);
        name.FitFontSize = (16, 27);
        var small = TextStyle.Small.Aligned(Align.MiddleLeft).OneLine;
        var time = b.Text(card, small, "time.left", TextWidth, 30).At(Align.LowerLeft, TextLeft, 7);
        var text = b.Label(card, small, "", TextWidth, 30).At(Align.LowerLeft, TextLeft, 7);
        var stock = b.Label(card, TextStyle.Number.Sized(27).Aligned(Align.MiddleRight).OneLine, "", StockWidth, TextHeight)
            .At(Align.UpperRight, -18, -6);
        var clock = b.Group(content, "Clock").Object.Add<TimeDifferenceUI>();
        clock.DisplayLabel = time;

        var glow = b.Glow(content, Size * 0.8f).CenteredAt(Align.MiddleCenter);
        var button = b.PictureButton<VelButton>(content, Pictures.Ui(ring), Size).CenteredAt(Align.MiddleCenter);
        var picture = b.Icon(button, icon, Size * 0.64f).CenteredAt(Align.MiddleCenter, 0, 3);
        var locked = b.Icon(content, "clock", 40).CenteredAt(Align.MiddleCenter, 27, 27);
        var badge = b.Badge(button, "", 40);
        return new(
            content.Object, button, picture, card, name, clock, time.Object, text, stock, locked.Object, badge, glow.Object);
    }
}
