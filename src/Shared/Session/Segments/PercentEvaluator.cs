using System.Globalization;

namespace MORV.Shared;

/// <summary>
/// Selects a percentage of all players. This only depends on the profile id, so that the result is the same on every device and at any
/// time.
/// </summary>
public sealed class PercentEvaluator : SegmentEvaluator
{
    private const int DIGITS = 8;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PercentEvaluator));

    [DataSheetField("data"), JsonProperty("Percent")] public float m_percentToAllow = 50;

    /// <summary>Interprets the last digits of the id as a hexadecimal number, and compares it with the percentage of the maximum.</summary>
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
