using System.Runtime.InteropServices;

namespace BrindleCove.Engine.Hosting;

/// <summary>
/// The system hands out memory page by page, each when it is first touched. In a virtual machine that takes many times as long as
/// elsewhere, and a large window touches more than a thousand new pages when it first opens. Here that happens while nobody plays.
/// </summary>
internal sealed partial class MemoryAhead
{
    private const int Page = 4096;
    private const int Managed = 32 << 20;
    private const int ManagedAtOnce = 4 * Page;
    private const int Native = 24 << 20;
    private const int NativeAtOnce = 1 << 20;

    private const int BytesKept = -1;
    private const int BytesOfLargeBlock = -3;

    private bool _isTouched;

    /// <summary>
    /// Pages of pictures pass through the memory of every worker on their way to the graphics card. Left to itself, the C library of Linux
    /// would soon keep the room of the largest for each of them: more than 100 MB that nobody uses. So large blocks go back to the system
    /// at once, and what was touched for smaller ones is kept.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = mallopt(BytesOfLargeBlock, 4 << 20);
            _ = mallopt(BytesKept, Native + (8 << 20));
        }
        catch (EntryPointNotFoundException)
        {
            // Other C libraries keep nothing in the first place.
        }
    }

    /// <summary>The program keeps it, so once is enough.</summary>
    public void Touch()
    {
        if (_isTouched) return;
        _isTouched = true;
        TouchManaged();
        if (OperatingSystem.IsLinux()) TouchNative();
    }

    /// <summary>Without a round of the collector in between, or all of it would lie in the same few pages.</summary>
    private static void TouchManaged()
    {
        if (!GC.TryStartNoGCRegion(Managed)) return;
        for (var i = 0; i < Managed / ManagedAtOnce * 9 / 10; i++) GC.KeepAlive(new byte[ManagedAtOnce]); // the rest is for other threads
        try
        {
            GC.EndNoGCRegion();
        }
        catch (InvalidOperationException)
        {
            // Others needed more than was left, so there was a round all the same.
        }
    }

    /// <summary>For letters, small pictures and the graphics driver.</summary>
    private static unsafe void TouchNative()
    {
        var blocks = stackalloc byte*[Native / NativeAtOnce];
        for (var i = 0; i < Native / NativeAtOnce; i++)
        {
            blocks[i] = (byte*)NativeMemory.Alloc(NativeAtOnce);
            for (var at = 0; at < NativeAtOnce; at += Page) blocks[i][at] = 0;
        }

        for (var i = Native / NativeAtOnce; i > 0; i--) NativeMemory.Free(blocks[i - 1]);
    }

    /// <param name="what">One of the numbers that the C library has for its habits.</param>
    /// <param name="bytes">What it shall be.</param>
    [LibraryImport("libc")]
    private static partial int mallopt(int what, int bytes);
}
