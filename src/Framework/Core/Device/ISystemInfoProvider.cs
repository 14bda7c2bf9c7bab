namespace BrindleCove.Framework.Core.Device;

/// <summary>The figures by which a machine is judged. 0 means that nobody knows.</summary>
public interface ISystemInfoProvider
{
    /// <summary>Megabytes.</summary>
    int GetSystemMemory();
    int GetProcessorCount();

    /// <summary>Megahertz.</summary>
    int GetProcessorFreq();

    /// <summary>Bytes of a pointer.</summary>
    int GetIntPtrSize();

    /// <summary>Megabytes.</summary>
    int GetGraphicsMemory();
    int GetGraphicsDeviceType();

    /// <summary>What the graphics card can calculate, such as 30 or 45.</summary>
    int GetShaderLevel();
}
