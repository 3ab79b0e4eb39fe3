namespace MORV.Shared;

/// <summary>The moment at which a rune or a talent acts. Its class says which moment; its test may let that pass.</summary>
public abstract class RuneTrigger : PolymorphicObject
{
    /// <summary>The fighter whom the event concerns becomes the primary target.</summary>
    public virtual bool OverrideTargetWithOptional => false;

    public abstract bool ShouldActivate(EventParticipant participant);
}
