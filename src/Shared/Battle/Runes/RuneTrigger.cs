namespace MORV.Shared;

/// <summary>Defines when a rune or a talent acts. The class determines the event, and <see cref="ShouldActivate"/> can still reject it.</summary>
public abstract class RuneTrigger : PolymorphicObject
{
    /// <summary>Whether the fighter whom the event concerns becomes the primary target.</summary>
    public virtual bool OverrideTargetWithOptional => false;

    public abstract bool ShouldActivate(EventParticipant participant);
}
