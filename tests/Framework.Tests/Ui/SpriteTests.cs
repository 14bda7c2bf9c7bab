/*
 * Checks that sprites asked for by folder and name arrive once, whatever was done to the cache
 * before, and that a picture ends up with the sprite it was given last. Requests may be answered
 * later, so the tests let game time pass before they look.
 */
using BrindleCove.Framework.Ui.Sprites;

namespace BrindleCove.Framework.Tests.Ui;

public sealed class SpriteTests : IDisposable
{
    private readonly StartedFramework _framework = new StartedFramework().UntilReady();
    private readonly DynamicSpriteProvider _sprites;
    private readonly ThumbnailProvider _thumbnails;

    public SpriteTests() => (_sprites, _thumbnails) = (_framework.Get<DynamicSpriteProvider>(), _framework.Get<ThumbnailProvider>());

    public void Dispose() => _framework.Dispose();

    [Theory]
    [InlineData("", "basket")]
    [InlineData("keep", "basket")]
    [InlineData("keep drop", "basket")]
    [InlineData("keep drop keep", "basket")]
    [InlineData("keep wait drop", "basket")]
    [InlineData("by hand", "own")]
    [InlineData("empty", "basket")]
    public void A_sprite_arrives_whatever_became_of_its_place_in_the_cache(string before, string name)
    {
        // Words that match no step do nothing, such as "by" in "by hand". Only "wait" lets time
        // pass, so "keep drop" removes an entry whose sprite may still be loading.
        foreach (var step in before.Split(' '))
        {
            if (step == "keep") _sprites.CacheSprite("icons", "basket");
            if (step == "drop") _sprites.RemoveSpriteCache("icons", "basket");
            if (step == "wait") _framework.Game.Seconds(1);
            if (step == "empty") _sprites.CacheSpriteManually("icons", "basket", null);
            if (step == "hand") _sprites.CacheSpriteManually("icons", "basket", Sprite.Of(new Texture2D(1, 1), "own"));
        }

        // A list and not a single value, so that a callback which runs twice fails the test too.
        var got = new List<string?>();
        _sprites.GetSprite("icons", "basket", sprite => got.Add(sprite?.Name));
        _framework.Game.Seconds(1);
        Assert.Equal([name], got);
    }

    [Fact]
    public void A_picture_shows_what_was_asked_for_last()
    {
        var image = new SceneObject("Image", Scenes.Find("MainCanvas")!.Transform).Add<Image>();
        var answers = "";
        _sprites.CacheSprite("icons", "arrow-right");
        _framework.Game.Seconds(1);

        // The first takes longer than the second, which is there already.
        _thumbnails.SetSprite(image, "icons", "basket", found => answers += $"basket {found} ");
        // Replaces the request for the basket, whose callback is then not called at all: answers
        // holds the arrow alone.
        _thumbnails.SetSprite(image, "icons", "arrow-right", found => answers += $"arrow {found} ");
        _framework.Game.Seconds(1);
        Assert.Equal(("arrow-right", "arrow True "), (image.Sprite!.Name, answers));

        _thumbnails.SetSprite(image, "icons", "arrow-right", found => answers = $"again {found}");
        // No time passes before this check, so a cached sprite has to be set and reported before
        // SetSprite returns.
        Assert.Equal(("arrow-right", "again True"), (image.Sprite!.Name, answers)); // it was there all the time

        _thumbnails.SetSprite(image, "icons", "no such thing", found => answers = $"{found}");
        _framework.Game.Seconds(1);
        Assert.Equal((_thumbnails.DummyImage, "False"), (image.Sprite, answers));

        _thumbnails.SetSprite(image, "icons", "basket");
        // A sprite assigned directly while a request is under way must not be overwritten when
        // that request is answered.
        var own = image.Sprite = Sprite.Of(new Texture2D(1, 1), "own");
        _framework.Game.Seconds(1);
        Assert.Same(own, image.Sprite);
    }
}
