namespace BrindleCove.Game.Company.Clans.Emblems;

/// <summary>An emblem on the screen: a frame with a picture over it. Build it with <see cref="ClanEmblemBuilders.Emblem"/>.</summary>
public sealed class ClanEmblem : Component
{
    [Inject] private readonly ClanAtlasManager _clanAtlasManager = null!;

    private ClanEmblemData _clanEmblemData = ClanEmblemData.CreateDefault();

    public Image Frame { get; set; } = null!; // both are set by the builder
    public Image Icon { get; set; } = null!;

    public ClanEmblemData GetEmblemData() => _clanEmblemData.Copy();

    /// <summary>Shows it as it is now. What happens to it later changes nothing here.</summary>
    public void SetData(ClanEmblemData emblem)
    {
        if (emblem.IsUnreadable)
            LogManager.sendLogErrorEvent("ClanEmblemData is null.", LogPriority.HIGH, nameof(ClanEmblem), "GetEmblemPartSafe");
        _clanEmblemData = emblem.Copy();
        Draw(ClanEmblemData.Part.bg);
        Draw(ClanEmblemData.Part.icon);
    }

    /// <summary>Changes one part of it.</summary>
    public void SetPart(ClanEmblemData.Part part, int id)
    {
        _clanEmblemData.SetEmblemPart(part, id);
        Draw(part);
    }

    private void Draw(ClanEmblemData.Part part)
    {
        var image = part == ClanEmblemData.Part.bg ? Frame : Icon;
        image.Sprite = _clanAtlasManager.GetSprite(part, _clanEmblemData.GetShownPart(part));
    }
}

/// <summary>Has an emblem that the player can change.</summary>
public interface IClanEmblemSettable
{
    void SetEmblem(ClanEmblemData emblem);
}

public static class ClanEmblemBuilders
{
    /// <summary>Of the drawings.</summary>
    private const float Shape = 160f / 168;

    /// <summary>An emblem for code to fill with <see cref="ClanEmblem.SetData"/>.</summary>
    public static ClanEmblem Emblem(this Builder b, Component parent, float height)
    {
        var emblem = b.New<ClanEmblem>("ClanEmblem", parent.Transform).Sized(height * Shape, height);
        (emblem.Frame, emblem.Icon) = (Part("Frame"), Part("Icon"));
        return emblem;

        Image Part(string name)
        {
            var image = b.New<Image>(name, emblem.Transform).Filling();
            (image.KeepsAspect, image.TakesTouches) = (true, false);
            return image;
        }
    }
}
