namespace MORV.Client;

/// <summary>How much this machine can handle. Until it has been measured, it's treated as a powerful one.</summary>
public sealed class DevicePolicy : Singleton<DevicePolicy>
{
    private DeviceMemoryPolicy m_memoryPolicy, m_csrMemoryPolicy;
    private DeviceGPUPolicy m_gpuPolicy, m_csrGpuPolicy;
    private DevicePolicySettings? m_settings;

    public enum DeviceMemoryPolicy { Unknown, LowMemory, MidMemory, HighMemory }

    public enum DeviceGPUPolicy { Unknown, LowEnd, MidEnd, HighEnd }

    /// <summary>For developers: replaces the measured value, unless it's <c>Unknown</c>.</summary>
    public DeviceMemoryPolicy CSRMemoryPolicy { get => m_csrMemoryPolicy; set => m_csrMemoryPolicy = value; }

    /// <summary>For developers: replaces the measured value, unless it's <c>Unknown</c>.</summary>
    public DeviceGPUPolicy CSRGPUPolicy { get => m_csrGpuPolicy; set => m_csrGpuPolicy = value; }

    [PublicAPI] public DeviceMemoryPolicy CurrentMemoryPolicy => m_csrMemoryPolicy != DeviceMemoryPolicy.Unknown ? m_csrMemoryPolicy : m_memoryPolicy;

    public DeviceGPUPolicy CurrentGPUPolicy => m_csrGpuPolicy != DeviceGPUPolicy.Unknown ? m_csrGpuPolicy : m_gpuPolicy;

    /// <param name="settings">If null, the last results are kept.</param>
    [PublicAPI]
    public void Init(DevicePolicySettings? settings) => Init(settings, OS.GetSystemMemorySize(), Device.Gpu);

    /// <param name="gpu">The name of the graphics card.</param>
    internal void Init(DevicePolicySettings? settings, long memoryMegabytes, string gpu)
    {
        m_settings = settings;
        if (m_settings is null)
            return;
        m_memoryPolicy = memoryMegabytes <= m_settings.LowEndMemory ? DeviceMemoryPolicy.LowMemory
            : memoryMegabytes <= m_settings.MidEndMemory ? DeviceMemoryPolicy.MidMemory
            : DeviceMemoryPolicy.HighMemory;
        m_gpuPolicy = IsBlackListedGPU(gpu, m_settings.LowEndGPUBlacklist) ? DeviceGPUPolicy.LowEnd
            : IsBlackListedGPU(gpu, m_settings.MidEndGPUBlacklist) ? DeviceGPUPolicy.MidEnd
            : DeviceGPUPolicy.HighEnd;
    }

    /// <param name="blackList">Parts of names, in lower case.</param>
    public static bool IsBlackListedGPU(string? gpu, IReadOnlyList<string> blackList) =>
        !string.IsNullOrEmpty(gpu) && blackList.Any(gpu.ToLowerInvariant().Contains);
}

/// <summary>The limits by which <see cref="DevicePolicy"/> rates a machine.</summary>
[CreateETLObjectType("devicepolicysettings")]
public sealed class DevicePolicySettings : TemplateObject
{
    /// <summary>Parts of the names of graphics cards, in lower case. The lists for processors aren't used.</summary>
    private readonly List<string> m_lowEndGPUBlacklist = [], m_midEndGPUBlacklist = [], m_lowEndCPUBlacklist = [], m_midEndCPUBlacklist = [];

    /// <summary>The largest memory size for each rating, in megabytes.</summary>
    private readonly int m_lowEndMemory = 1024, m_midEndMemory = 1536;

    public IReadOnlyList<string> LowEndGPUBlacklist => m_lowEndGPUBlacklist;
    public IReadOnlyList<string> MidEndGPUBlacklist => m_midEndGPUBlacklist;
    public IReadOnlyList<string> LowEndCPUBlacklist => m_lowEndCPUBlacklist;
    public IReadOnlyList<string> MidEndCPUBlacklist => m_midEndCPUBlacklist;
    public int LowEndMemory => m_lowEndMemory;
    public int MidEndMemory => m_midEndMemory;
}
