namespace MORV.Tests;

/// <summary>A template with one field of each kind, so that these tests don't depend on the game's own templates.</summary>
internal sealed class SampleTemplate : TemplateObject
{
    public int m_size = 1;
    public string m_title = "";
    public List<int> m_faces = [1];
    public PolymorphicListBase<SampleEntry> m_entries = [];
    public WeightedList m_draws = [];
    [TemplateIDField(typeof(SampleTemplate))] public int m_nextTID = 0;

    public override void Check(ContentReport report)
    {
        if (m_size < 1)
            report.Error(this, nameof(m_size), "too small");
        if (m_title == "broken")
            throw new InvalidOperationException("the check is broken");
    }
}

internal class SampleEntry : PolymorphicListEntry
{
    public DayOfWeek m_day = DayOfWeek.Sunday;
}

internal sealed class LoudSampleEntry : SampleEntry
{
    [ClampedRange(0, 1)] public float m_volume = 1;
    [Time] public float m_seconds = 0;
    [TypeField(typeof(SampleEntry))] public string m_echo = "";
}

internal sealed class OtherSampleTemplate : TemplateObject;
