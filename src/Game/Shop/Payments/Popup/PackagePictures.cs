/*
 * Draws a package's picture into a given place. Fill reads the icon name: "gems-" with a number
 * becomes one of the shared pile templates, which GemPile builds; another name is looked up by
 * Find and set on a glow. If such a package also holds gems, its picture shrinks and moves aside
 * for a small pile.
 */
using BrindleCove.Framework.Core.SceneObjects;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Shop.Payments.Popup;

/// <summary>
/// What a package looks like: gems from a handful to a treasure, or its own picture with some gems beside it, if it holds any.
/// </summary>
public static class PackagePictures
{
    /// <summary>How the icons begin that are piles of gems, by size.</summary>
    private const string Gems = "gems-";
    /// <summary>
    /// The length of Piles and the upper bound in Fill. The last size is drawn by GemPile's default
    /// branch, so a higher number needs a case of its own.
    /// </summary>
    private const int Sizes = 6;

    private static readonly Template<RectTransform>[] Piles =
        [.. Enumerable.Range(1, Sizes).Select(size => new Template<RectTransform>("Gems", b => b.GemPile(size)))];

    private static readonly Template<Glow> Light = new("Glow", b => b.New<Glow>("Glow").Sized(260, 260));

    /// <summary>A picture that a package names: a piece of the interface, or an icon.</summary>
    public static Sprite? Find(string? name) => string.IsNullOrEmpty(name) ? null : Pictures.FindUi(name) ?? Pictures.FindIcon(name);

    /// <summary>Such as "gems-3"; it is drawn from several pictures.</summary>
    internal static bool IsPile(string? icon, out int size)
    {
        // Set first because the check for the prefix can end the next line before TryParse runs.
        // "gems-3" gives true and 3, "gems-x" false and 0, and "gems-12" true and 12: the caller
        // has to keep the number in range.
        size = 0;
        return icon?.StartsWith(Gems, StringComparison.Ordinal) == true && int.TryParse(icon[Gems.Length..], out size);
    }

    /// <summary>Puts the picture in the middle of its place.</summary>
    public static void Fill(RectTransform place, Package package, float scale = 1)
    {
        var icon = package.Attributes.Icon;
        place.RemoveChildren();
        if (IsPile(icon, out var size))
        {
            // Clamped, so "gems-0" shows the first pile and "gems-9" the sixth instead of reading
            // outside the array.
            Piles[Math.Clamp(size, 1, Sizes) - 1].Create(place).CenteredAt(Align.MiddleCenter).Transform.LocalScale = new(scale);
            return;
        }

        Light.Create(place).CenteredAt(Align.MiddleCenter).TakesTouches = false;
        var picture = new SceneObject("Picture", place).Add<Image>();
        (picture.KeepsAspect, picture.TakesTouches) = (true, false);
        // Without gems inside, the picture stands alone in the middle, and the special sprite of
        // the offer goes before the icon. With gems, only the icon is tried. Both ways end at the
        // gift if no name is found.
        if (!package.Items.Exists(item => item.IsScore(ScoreType.Gem)))
        {
            picture.Sized(210 * scale, 210 * scale).CenteredAt(Align.MiddleCenter);
            picture.Sprite = Find(package.Attributes.OfferSpecialSprite) ?? Find(icon) ?? Pictures.Icon("gift");
            return;
        }
        // Offsets grow with the scale to keep picture and pile together: at 1.5 the picture is 240
        // wide and 78 to the left, the pile 99 to the right.
        picture.Sized(160 * scale, 160 * scale).CenteredAt(Align.MiddleCenter, -52 * scale, 10);
        picture.Sprite = Find(icon) ?? Pictures.Icon("gift");
        Piles[1].Create(place).CenteredAt(Align.MiddleCenter, 66 * scale, -44 * scale).Transform.LocalScale = new(0.86f * scale);
    }

    private static RectTransform GemPile(this Builder b, int size)
    {
        var pile = b.New<RectTransform>("Gems").Sized(200, 170);
        // From 69 for size 1 to 114 for size 6.
        b.Glow(pile, 60 + (size * 9)).CenteredAt(Align.MiddleCenter);
        switch (size)
        {
            case 1:
                Gem(-24, 14, 80, 8);
                Gem(28, -18, 70, -10);
                break;
            case 2:
                // Later pieces lie over earlier ones, so the order of the calls decides which gem
                // is in front.
                Gem(0, 34, 78);
                Gem(-46, -18, 76, 12);
                Gem(46, -20, 76, -12);
                Gem(0, -34, 78);
                break;
            case 3:
                Thing("gem-sack", 168, 6);
                Gem(-70, -52, 60, 10);
                Gem(70, -54, 60, -12);
                break;
            case 4:
                Thing("barrel-gem", 140, -18);
                Gem(-18, 40, 50, 12);
                Gem(20, 42, 46, -14);
                Gem(-2, -22, 54);
                break;
            case 5:
                Thing("reward-chest-closed", 160, 6);
                Gem(-74, -48, 62, 10);
                Gem(-26, -62, 58);
                Gem(34, -60, 58, -8);
                Gem(78, -46, 62, -12);
                break;
            default:
                Thing("reward-chest-open", 166, -6);
                break;
        }

        return pile;

        void Gem(float x, float y, float height, float turn = 0) =>
            b.Icon(pile, "gem", height).CenteredAt(Align.MiddleCenter, x, y).Transform.LocalEulerAngles = new(0, 0, turn);

        void Thing(string piece, float height, float y) => b.Picture(pile, Pictures.Ui(piece), height).CenteredAt(Align.MiddleCenter, 0, y);
    }
}
