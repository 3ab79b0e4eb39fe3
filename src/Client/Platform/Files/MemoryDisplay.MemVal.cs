using System.Globalization;

namespace Platform.Utility;

public sealed partial class MemoryDisplay
{
    /// <summary>Statistics about one kind of memory, which is measured every frame.</summary>
    /// <param name="yellowThreshold">In bytes, like all values here.</param>
    public sealed class MemVal(string label, Func<long> getMemory, long yellowThreshold, long redThreshold)
    {
        private long m_count, m_total, m_average, m_current, m_low = long.MaxValue, m_high = long.MinValue;

        public string Label => label;
        public long Average => m_average;
        public long Current => m_current;
        public long Low => m_low;
        public long High => m_high;

        // The texts are updated only twice a second, so that they stay readable.
        public string AverageLabel { get; private set; } = "";
        public string CurrentLabel { get; private set; } = "";
        public string LowLabel { get; private set; } = "";
        public string HighLabel { get; private set; } = "";

        public static string MemToString(long value) => ((double)value / MB).ToString("#,###.0", CultureInfo.InvariantCulture);

        /// <param name="withLabels">Whether to update the texts as well.</param>
        public void Update(bool withLabels)
        {
            m_current = getMemory();
            m_total += m_current;
            m_average = m_total / ++m_count;
            m_low = Math.Min(m_current, m_low);
            m_high = Math.Max(m_current, m_high);
            if (withLabels)
            {
                CurrentLabel = MemToString(m_current);
                AverageLabel = MemToString(m_average);
                HighLabel = MemToString(m_high);
                LowLabel = MemToString(m_low);
            }
        }

        /// <summary>Logs the statistics, and starts them again.</summary>
        public void Reset()
        {
            Update(withLabels: true);
            sm_log.Status(ToString());
            m_count = 0;
            m_average = 0;
            m_total = 0;
            m_low = long.MaxValue;
            m_high = long.MinValue;
        }

        public Color GetColor(long value) =>
            value < yellowThreshold ? new(0, 1, 0) : value < redThreshold ? new(1, 0.92f, 0.016f) : new(1, 0, 0);

        public override string ToString() => $"{label} Average[{MemToString(m_average)}] Low[{MemToString(m_low)}] High[{MemToString(m_high)}]";
    }
}
