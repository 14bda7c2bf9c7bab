using System.Collections;
using System.Runtime.InteropServices;
using BrindleCove.Game.Common.Access;

namespace BrindleCove.Tools.Cheats.Entries.Logs;

/// <summary>The ways in which a program can die, to see what the next start makes of it.</summary>
public sealed class CheatCrash : BaseCheat
{
    private const int TextureBytes = 256 * 256 * 4;

    /// <summary>Here the game dies as it would without memory: the machine belongs to others, too.</summary>
    private const long MostBytes = 4L << 30;

    /// <summary>Nothing lies there. A place close to 0 would count as a mistake that the game outlives.</summary>
    private static readonly nint NoMansLand = unchecked((nint)0xFFFF_0000);

    [Inject] private readonly CheatManager _cheatManager = null!;

    private readonly List<byte[]> _textures = [];

    public CheatCrash() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "dynamite-big";

    public override void Prepare()
    {
        this.SetButtonArgument("InGame Exception", () => throw new InvalidOperationException("Test Exception"));
        this.SetButtonArgument("Instant Out of Memory", () =>
        {
            while (true) TakeMemory();
        });
        this.SetButtonArgument("Slowly Out of Memory", () => _cheatManager.StartRoutine(TakeMemorySlowly()));
        this.SetButtonArgument("Crash (Abort)", () => Environment.FailFast("Abort"));
        this.SetButtonArgument("Crash (AccessViolation)", () => Marshal.WriteInt32(NoMansLand, 0));
        this.SetButtonArgument("Crash (FatalError)", () => Environment.FailFast("FatalError", new InvalidOperationException("FatalError")));
        this.SetButtonArgument("Crash (PureVirtualFunction)", () => Environment.FailFast("PureVirtualFunction"));
    }

    public override void ApplyCheat() { }

    private void TakeMemory()
    {
        if ((long)_textures.Count * TextureBytes >= MostBytes) Environment.FailFast("Out of memory");
        var texture = new byte[TextureBytes];
        Array.Fill<byte>(texture, 1); // or the system would only promise it
        _textures.Add(texture);
    }

    private IEnumerator TakeMemorySlowly()
    {
        while (true)
        {
            TakeMemory();
            yield return null;
        }
    }
}
