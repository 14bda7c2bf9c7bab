using System.Runtime.InteropServices;

namespace BrindleCove.Engine.Hosting;

/// <summary>
/// The system hands out memory page by page, each when it is first touched. In a virtual machine that takes many times as long as
/// elsewhere, and a large window touches more than a thousand new pages when it first opens. Here that happens while nobody plays.
/// </summary>
internal static class MemoryAhead
{
    private const int Page = 4096;
    private const int Managed = 32 << 20;
    private const int ManagedAtOnce = 4 * Page;
    private const int Native = 24 << 20;

    private static bool _isTouched;

    /// <summary>The program keeps it, so once is enough.</summary>
    public static void Touch()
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

    /// <summary>For pictures, letters and the graphics driver.</summary>
    private static unsafe void TouchNative()
    {
        // The C library gives large blocks back to the system, until it has seen one of that size come and go.
        NativeMemory.Free(NativeMemory.Alloc(Native));
        var block = (byte*)NativeMemory.Alloc(Native);
        for (var i = 0; i < Native; i += Page) block[i] = 0;
        NativeMemory.Free(block);
    }
}
