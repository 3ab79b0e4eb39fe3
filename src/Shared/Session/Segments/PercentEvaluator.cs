using System.Globalization;

namespace MORV.Shared;

/// <summary>Lets a share of all players in. It goes by their profile id alone, so it decides the same on every device and day.</summary>
public sealed class PercentEvaluator : SegmentEvaluator
{
    private const int DIGITS = 8;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PercentEvaluator));

    [DataSheetField("data"), JsonProperty("Percent")] public float m_percentToAllow = 50;

    /// <summary>The id's last digits, read as a hexadecimal number, must lie below the share of all such numbers.</summary>
    public override bool ShouldEnter(string pid)
    {
        var threshold = (ulong)(Math.Max(0d, m_percentToAllow) * uint.MaxValue / 100);
        if (threshold > uint.MaxValue)
            return true;
        if (pid.Length >= DIGITS && uint.TryParse(pid[^DIGITS..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var lot))
            return lot < threshold;
        sm_log.Error("Invalid PID, cannot evaluate!");
        return false;
    }
}
