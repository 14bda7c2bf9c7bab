using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.Kit.People;

/// <summary>Somebody of the story in a window. Until the player has met them, somebody else stands there, or nobody.</summary>
public sealed class Guest : Component
{
    [Inject(Optional = true)] private readonly IAcquaintances? _acquaintances = null;

    private LocalizedLabelUI? _remark;
    private string _remarkOfStandIn = "";

    public string Portrait { get; set; } = ""; // both are set by the template
    public string StandIn { get; set; } = "";

    /// <summary>What only they can say.</summary>
    public void Says(LocalizedLabelUI remark, string keyOfStandIn) => (_remark, _remarkOfStandIn) = (remark, keyOfStandIn);

    protected override void OnEnable()
    {
        if (_acquaintances?.HaveMet(Portrait) != false) return;
        Object.Get<Image>()!.Sprite = Pictures.FindPortrait(StandIn);
        _remark?.SetLocalizationTextKey(_remarkOfStandIn);
    }
}

public static class GuestBuilders
{
    /// <param name="b">The builder.</param>
    /// <param name="parent">Where they stand.</param>
    /// <param name="portrait">Their picture.</param>
    /// <param name="height">Of the picture.</param>
    /// <param name="standIn">Of somebody who has been there from the beginning; "" for nobody.</param>
    public static Image Guest(this Builder b, Component parent, string portrait, float height, string standIn = "tobo-happy")
    {
        var picture = b.Picture(parent, Pictures.FindPortrait(portrait), height);
        var guest = picture.Object.Add<Guest>();
        (guest.Portrait, guest.StandIn) = (portrait, standIn);
        return picture;
    }
}
