/*
 * Checks how the hardware decides the frame rate, how a remote value changes it, and what install
 * date is given when the clock is wrong. A mock provider supplies the machine's figures to
 * DeviceCategorizationHelper, which rates memory, CPU and GPU. FPSLimitManager turns the rating
 * into a limit and passes it on to App.TargetFrameRate.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Program.Device;

namespace BrindleCove.Framework.Tests.Core;

public sealed class DeviceTests
{
    /// <summary>
    /// Levels 1, 2 and 3 lead to 30, 45 and 60 frames. In the second row memory and processor equal
    /// those of the strong machine, and the graphics card alone pulls it down to 2. Zeros
    /// everywhere count as the weakest level.
    /// </summary>
    [Theory]
    [InlineData("weak", 1024, 2, 1200, 512, 20, 1, 30)]
    [InlineData("with an old graphics card", 16384, 16, 4000, 1024, 30, 2, 45)]
    [InlineData("strong", 16384, 16, 4000, 4096, 50, 3, 60)]
    [InlineData("that says nothing", 0, 0, 0, 0, 0, 1, 30)]
    public void The_weakest_part_of_a_machine_sets_its_frame_rate(
        string machine, int memory, int cores, int frequency, int graphicsMemory, int shaderLevel, int weakest, int frameRate)
    {
        // The name only labels the case in the test results.
        _ = machine;
        // The provider is set during installation so that it is in place before the framework is
        // ready and the limit is read.
        using var framework = new StartedFramework(install: _ =>
            DeviceCategorizationHelper.SetProvider(
                new MockSystemInfoProvider(memory, cores, frequency, graphicsMemory, shaderLevel))).UntilReady();

        var levels = new[] { DeviceCategorizationHelper.Memory, DeviceCategorizationHelper.CPU, DeviceCategorizationHelper.GPU };
        Assert.Equal(weakest, levels.Min(result => (int)result.Level));
        Assert.Equal((frameRate, frameRate), (framework.Get<FPSLimitManager>().GetFPSLimit(), App.TargetFrameRate));
    }

    [Theory]
    [InlineData(50, 50)]
    [InlineData(0, 60)] // the game would stand still
    public void A_new_limit_from_afar_counts_at_once(int limit, int frameRate)
    {
        using var framework = new StartedFramework(install: _ =>
            DeviceCategorizationHelper.SetProvider(new MockSystemInfoProvider(16384, 16, 4000, 4096, 50))).UntilReady();
        var values = framework.Get<FirebaseRemoteConfigWrapper>();
        values.SetSimulationMode(true);
        // This key belongs to strong machines, which is why the provider above describes one.
        values.SetSimulationValue("fps_limit_high", limit);

        // The signal alone makes the new limit count, for no frame runs before the check.
        framework.Project.Signals.Fire<RemoteConfigUpdated>();

        Assert.Equal(frameRate, App.TargetFrameRate);
    }

    [Fact]
    public void A_game_that_is_first_started_with_an_empty_battery_isnt_installed_for_decades()
    {
        using var game = TestLoop.Start();
        // The clock stands at 1970, and the install date has to agree with it.
        game.Clock.Start = DateTime.UnixEpoch;
        Assert.Equal(Timestamp.GetSystemLocalTime(), VelSystemInfoHelper.GetSystemInfo().ApplicationInstallDate);
    }

    /// <summary>
    /// Pointer size and graphics device type are fixed, so they play no part in the differences
    /// between the cases.
    /// </summary>
    private sealed record MockSystemInfoProvider(
        int SystemMemory, int ProcessorCount, int ProcessorFreq, int GraphicsMemory, int ShaderLevel) : ISystemInfoProvider
    {
        public int GetSystemMemory() => SystemMemory;
        public int GetProcessorCount() => ProcessorCount;
        public int GetProcessorFreq() => ProcessorFreq;
        public int GetGraphicsMemory() => GraphicsMemory;
        public int GetShaderLevel() => ShaderLevel;
        public int GetIntPtrSize() => 8;
        public int GetGraphicsDeviceType() => 0;
    }
}
