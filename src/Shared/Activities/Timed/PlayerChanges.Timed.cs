namespace MORV.Shared;

/// <summary>Changes to timed activities.</summary>
public sealed partial class PlayerChanges
{
    public void Apply(ActivityModification mod)
    {
        (Answer.ActivityMods ??= new()).Add(mod);
        Session.UpdateActivities(new(mod));
    }
}
