namespace MORV.Shared;

/// <summary>Determines the strength of an encounter's enemies.</summary>
public abstract class ProgressionDataProvider : PolymorphicObject
{
    public abstract SerializedProgressionState? GetProgression(EventParticipant? participant);
}

/// <summary>Enemies of a fixed strength.</summary>
public sealed class ConstantProgressionDataProvider : ProgressionDataProvider
{
    public SerializedProgressionState? m_progression;

    public override SerializedProgressionState? GetProgression(EventParticipant? participant) => m_progression;
}
