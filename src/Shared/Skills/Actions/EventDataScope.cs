namespace MORV.Shared;

/// <summary>Adds event data to a participant, and removes it again on disposal.</summary>
public readonly struct EventDataScope : IDisposable
{
    private readonly EventParticipant? m_participant;
    private readonly EventData? m_data;

    /// <param name="data">If null, nothing is added.</param>
    public EventDataScope(EventParticipant participant, EventData? data)
    {
        m_participant = participant;
        m_data = data;
        if (data != null)
            participant.AddData(data);
    }

    public void Dispose()
    {
        if (m_data != null)
            m_participant?.RemoveData(m_data);
    }
}
