namespace MORV.Client;

/// <summary>What this machine can afford to show.</summary>
public sealed class DevicePolicy : MonoSingleton<DevicePolicy>
{
    /// <summary>The preference that holds the class of the graphics card, by its number.</summary>
    public const string GPU_SETTING = "GPUPolicy";

    public enum DeviceGPUPolicy { Unknown, LowEnd, MidEnd, HighEnd }

    /// <summary>A developer's choice over the setting; <c>Unknown</c>: none.</summary>
    public DeviceGPUPolicy CSRGPUPolicy { get; set; }

    public DeviceGPUPolicy CurrentGPUPolicy => CSRGPUPolicy != DeviceGPUPolicy.Unknown ? CSRGPUPolicy : m_gpuPolicy;

    private DeviceGPUPolicy m_gpuPolicy;

    protected override void OnCreateInstance() =>
        m_gpuPolicy = (DeviceGPUPolicy)Preferences.GetInt(GPU_SETTING, (int)DeviceGPUPolicy.HighEnd);
}
