/*
 * Checks the life of particles by the colours they leave in a drawn picture: when an emitter
 * begins, stops and pauses, how its particles move and change, and how they fill the view or a
 * canvas. Each test makes its emitters through Emitter, starts them, moves the loop on by seconds
 * or frames, and then looks at IsPlaying or at pixels. The particles are white unless an effect or
 * a tint colours them, so "000000" means that nothing was hit. The timings are chosen to lie
 * clearly before or after the end of a life or a throw.
 */
namespace BrindleCove.Tests.Engine.Graphics;

public sealed class ParticleTests : IDisposable
{
    private readonly Easel _easel = new();

    /// <summary>
    /// Replaces whatever Sprites the effect names by one white picture, through a copy of the
    /// record, so that two emitters may be given the same effect.
    /// </summary>
    private ParticleEmitter Emitter(ParticleEffect effect)
    {
        var emitter = new SceneObject("Emitter").Add<ParticleEmitter>();
        emitter.Effect = effect with { Sprites = [Easel.Paint("ffffff", units: 1)] };
        return emitter;
    }

    [Fact]
    public void A_stopped_emitter_lets_its_particles_finish_and_a_cleared_one_does_not()
    {
        var stream = new ParticleEffect { Loops = true, Rate = 30, Life = 1, Speed = 0 };
        var (stopped, cleared) = (Emitter(stream), Emitter(stream));
        stopped.Play();
        cleared.Play();
        _easel.Loop.Seconds(2);
        Assert.Equal("ffffff", _easel.ColorAt());

        // Both have particles of every age up to one second here. After 0.5 seconds the youngest
        // of the stopped emitter still fly; after 1.1 they have all outlived their Life of 1, and
        // only then does IsPlaying turn false. Clear ends it without that wait.
        stopped.Stop();
        cleared.Clear();
        _easel.Loop.Seconds(0.5f);
        Assert.True(stopped.IsPlaying);
        Assert.False(cleared.IsPlaying);
        _easel.Loop.Seconds(0.6f);
        Assert.False(stopped.IsPlaying);
        Assert.Equal("000000", _easel.ColorAt());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_emitter_throws_for_its_time_and_begins_anew_only_if_it_loops(bool loops)
    {
        // The single particle lives from 0 to 0.3, but the emitter's time lasts until 0.5. At 0.4
        // it therefore still plays with nothing to see. At 0.6 a looping one has thrown its burst
        // again at 0.5, and a single run is over.
        var emitter = Emitter(new() { Duration = 0.5f, Loops = loops, Bursts = [new(0, 1)], Life = 0.3f, Speed = 0 });
        Assert.False(emitter.IsPlaying);
        emitter.PlaysOnEnable = true;
        // The emitter was enabled before PlaysOnEnable was set, so it has to be enabled once more
        // to start by itself.
        emitter.Object.SetActive(false);
        emitter.Object.SetActive(true);
        _easel.Loop.Seconds(0.4f);
        Assert.Equal((true, "000000"), (emitter.IsPlaying, _easel.ColorAt()));
        _easel.Loop.Seconds(0.2f);
        Assert.Equal((loops, loops ? "ffffff" : "000000"), (emitter.IsPlaying, _easel.ColorAt()));
    }

    [Fact]
    public void Particles_fly_on_when_their_emitter_is_back()
    {
        var emitter = Emitter(new() { Duration = 0, Bursts = [new(0, 1)], Life = 0.5f, Speed = 0 });
        emitter.Play();
        _easel.Loop.Seconds(0.2f);
        emitter.Object.SetActive(false);
        // The second spent inactive must not count, though it is longer than the whole Life. The
        // particle has 0.2 seconds behind it and goes on from there: 0.2 + 0.4 passes 0.5 only
        // after the return.
        _easel.Loop.Seconds(1);
        Assert.True(emitter.IsPlaying);
        emitter.Object.SetActive(true);
        _easel.Loop.Seconds(0.4f);
        Assert.False(emitter.IsPlaying);
    }

    [Fact]
    public void An_emitter_that_is_wanted_again_throws_on_though_its_last_particles_still_fly()
    {
        var emitter = Emitter(new() { Loops = true, Rate = 30, Life = 1, Speed = 0 });
        // Each state lasts 0.5 seconds and a particle 1, so at the second true some from the first
        // are still flying and IsPlaying hasn't turned false in between. SetThrowing must not take
        // that for throwing.
        foreach (var isWanted in (bool[])[true, false, true])
        {
            emitter.SetThrowing(isWanted);
            _easel.Loop.Seconds(0.5f);
        }

        // Longer than a Life, so that only newly thrown particles can keep the emitter playing.
        _easel.Loop.Seconds(2);
        Assert.True(emitter.IsPlaying);
    }

    [Fact]
    public void Particles_fly_where_they_are_thrown_and_change_on_the_way()
    {
        // After one second the particle has flown 4 to the right and, by the force, 2 / 2 = 1
        // upwards: from (-4, -4) to (0, -3). Half its life is over, so its colour is halfway from
        // red to blue, (0.5, 0, 0.5). StartColor multiplies that to (0.5, 0, 0.25), which is
        // 800040. Alpha is held at 1 to keep fading out of the sum.
        var emitter = Emitter(new()
        {
            Bursts = [new(0, 1)],
            Duration = 0,
            Life = 2,
            Speed = 4,
            Direction = 0,
            Force = new(0, 2),
            SizeOverLife = Curve.Straight((0, 1), (1, 0.5f)),
            AlphaOverLife = Curve.Straight((0, 1), (1, 1)),
            FirstColor = new Color(1, 0, 0),
            LastColor = new Color(0, 0, 1),
        });
        emitter.Transform.Position = new(-4, -4, 0);
        emitter.StartColor = new Color(1, 1, 0.5f);
        emitter.Play();
        _easel.Loop.Seconds(1);
        emitter.Transform.Position = new(4, 4, 0); // what has left stays in the world

        Assert.Equal("800040", _easel.ColorAt(0, -3), Easel.IsNear);
        Assert.Equal("000000", _easel.ColorAt(0, -2.4f)); // half as large as at its birth, nearly
    }

    [Fact]
    public void The_air_holds_particles_back_though_they_fly()
    {
        // Slowed at a rate of 1.2 a second, a speed of 4 covers 4 / 1.2 * (1 - e^-1.2), about 2.33
        // units, in the first second. From -4 that leads to about -1.67, where the colour is
        // looked for.
        var petal = Emitter(new()
        {
            Bursts = [new(0, 1)],
            Duration = 0,
            Life = 2,
            Speed = 4,
            Direction = 0,
            Drag = 1.2f,
            AlphaOverLife = Curve.Straight((0, 1), (1, 1)),
        });
        petal.Transform.Position = new(-4, 0, 0);
        petal.Play();
        _easel.Loop.Seconds(1);
        Assert.Equal("ffffff", _easel.ColorAt(-1.7f)); // without air it would be at 0
    }

    [Fact]
    public void A_burst_waits_while_time_stands()
    {
        var burst = Emitter(new() { Bursts = [new(0, 1)], Duration = 0, Life = 10, Speed = 0 });
        // The burst is due at time 0, yet frames without any passing time must not throw it. Once
        // Scale is 1 again no frames are run by hand: drawing for ColorAt has to be enough to
        // bring it out.
        Time.Scale = 0;
        burst.Play();
        _easel.Loop.Frames(2);
        Assert.Equal("000000", _easel.ColorAt());
        Time.Scale = 1;
        Assert.Equal("ffffff", _easel.ColorAt());
    }

    [Fact]
    public void Few_particles_at_a_time_are_few()
    {
        // The burst wants 30 particles where Most allows 3; what is too much must be dropped
        // without an error in the log.
        var sparks = Emitter(new() { Bursts = [new(0, 30)], Duration = 0, Life = 10, Most = 3 });
        sparks.Play();
        _easel.Loop.Frames(2);
        Assert.True(sparks.IsPlaying);
        Assert.Empty(_easel.Loop.Errors);
    }

    [Fact]
    public void Rain_falls_wherever_the_camera_looks()
    {
        // The emitter stays at the origin while the camera goes to (500, 500), so the drops have
        // to be born around the view and not around the emitter. At 600 a second with half a
        // second to live about 300 are in the air, well below Most.
        var rain = Emitter(new() { FillsView = true, Loops = true, Rate = 600, Life = 0.5f, Speed = 0, Most = 1000 });
        rain.Play();
        _easel.Camera.Transform.Position = new(500, 500, 0);
        _easel.Loop.Seconds(0.5f);
        using var picture = _easel.Draw();
        Assert.InRange(picture.Pixels.Count(pixel => pixel.Red > 0), 5000, 10000);
    }

    /// <summary>Flakes live for many seconds. Those that are born in the new view would come much too late.</summary>
    [Theory]
    [InlineData(10, 0, 5)] // all of what was seen before is out of the view
    [InlineData(-4, 3, 5)]
    [InlineData(0, 0, 10)] // and what is near the edges hasn't been seen before
    public void Snow_is_there_as_soon_as_the_camera_has_moved(float x, float y, float size)
    {
        // One burst and no more: Duration is 0, and at 60 seconds of life none dies during the
        // test. The flakes seen in the new view must be the same 900, brought along.
        var snow = Emitter(new() { FillsView = true, Bursts = [new(0, 900)], Duration = 0, Life = 60, Speed = 0, Most = 900 });
        snow.Play();
        // Throws the flakes into the old view first; otherwise the move would come before there
        // was anything to bring along.
        _easel.Loop.Frames(2);
        (_easel.Camera.Transform.Position, _easel.Camera.OrthographicSize) = (new(x, y, 0), size);
        using var picture = _easel.Draw();
        // Looks at each quarter of the picture by itself, as a total would hide an empty corner. A
        // quarter has 50 * 50 = 2500 pixels, of which at least 1000 must be lit. Within it i = 120
        // is column 20 of row 2.
        foreach (var (left, top) in (ReadOnlySpan<(int, int)>)[(0, 0), (50, 0), (0, 50), (50, 50)])
        {
            var white = 0;
            for (var i = 0; i < 50 * 50; i++) white += picture.GetPixel(left + (i % 50), top + (i / 50)).Red > 0 ? 1 : 0;
            Assert.InRange(white, 1000, 2500);
        }
    }

    /// <summary>It snows on the island already while the loading screen hides it, and with it the camera.</summary>
    [Fact]
    public void Snow_that_begins_before_there_is_a_view_falls_in_it_at_once()
    {
        _easel.Camera.Object.SetActive(false);
        // Throws about 600 flakes without a camera and 600 with one, which stays below Most, so
        // the limit plays no part in what is seen.
        var snow = Emitter(new() { FillsView = true, Loops = true, Rate = 600, Life = 60, Speed = 0, Most = 3000 });
        snow.Play();
        _easel.Loop.Seconds(1);
        _easel.Camera.Object.SetActive(true);
        _easel.Loop.Seconds(1);
        using var picture = _easel.Draw();
        Assert.InRange(picture.Pixels.Count(pixel => pixel.Red > 0), 5000, 10000);
    }

    [Fact]
    public void Below_a_canvas_particles_belong_to_the_interface()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.ReferenceSize = new(100, 100);
        var emitter = Emitter(new() { Bursts = [new(0, 1)], Duration = 0, Life = 10, Speed = 0 });
        emitter.Transform.SetParent(canvas.Transform, keepWorld: false);
        // The emitter was enabled before it had its parent. Switching it off and on enables it
        // anew below the canvas.
        emitter.Object.SetActive(false);
        emitter.Object.SetActive(true);
        emitter.Scale = 20;
        emitter.Transform.LocalPosition = new(30, 20, 0);
        _easel.Loop.Frames(1); // the canvas is fitted to the window
        emitter.Play();
        // A particle of the world would now be far outside the picture; one of the interface stays
        // where it is on the screen.
        _easel.Camera.Transform.Position = new(500, 0, 0);

        // Ten canvas units make one of ColorAt's here. The square of 20 around (30, 20) thus
        // reaches from 2 to 4 across and from 1 to 3 upwards: (3.5, 1.5) lies in it, (4.2, 2) just
        // beside it.
        Assert.Equal("ffffff 000000", $"{_easel.ColorAt(3.5f, 1.5f)} {_easel.ColorAt(4.2f, 2)}");
    }

    public void Dispose() => _easel.Dispose();
}
