using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Night;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Pictures;

namespace BrindleCove.Game.Tests.Story;

public sealed class NightTests : IDisposable
{
    private readonly TestLoop _loop = TestLoop.Start(new HeadlessOptions { Picture = new(100, 100) }, MapLayers.Define);

    public void Dispose() => _loop.Dispose();

    /// <summary>Yellow discs lay round people and houses from the first frame of the dusk to the last one of the dawn.</summary>
    [Fact]
    public void Lights_come_with_the_dark_and_go_with_it()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.OrthographicSize, camera.Background) = (5, Color.FromHex("#5a8fb0"));
        var sky = new SceneObject("Sky").Add<NightSky>();
        sky.Lights.Add(new(sky.Transform, default, 3));
        sky.Beacon = new(sky.Transform, default, 2);
        sky.Object.SetActive(false);
        using var day = _loop.Draw();
        sky.Object.SetActive(true);
        Assert.Equal(0, ShareOff(darkness: 0, step: 0));
        Assert.Equal(0, ShareOff(darkness: 0.01f, step: 3));
        Assert.NotEqual(0, ShareOff(darkness: 0.5f, step: 30));
        Assert.Empty(_loop.Errors);

        float ShareOff(float darkness, int step)
        {
            sky.Darkness = darkness;
            using var picture = _loop.Draw();
            return KnownPicture.ShareOff(day, picture, step);
        }
    }
}
