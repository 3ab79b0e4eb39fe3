namespace MORV.Shared;

/// <summary>Says how strong the enemies of an encounter are.</summary>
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
