namespace MORV.Shared;

/// <summary>Keeps event data in a participant until it is disposed.</summary>
public readonly struct EventDataScope : IDisposable
{
    private readonly EventParticipant? m_participant;
    private readonly EventData? m_data;

    /// <param name="data">Null lends nothing.</param>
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
