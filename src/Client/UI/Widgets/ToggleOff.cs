namespace MORV.Client;

/// <summary>For a toggle that hides this object while it is on: <c>changed="SetInactive"</c>.</summary>
public sealed class ToggleOff : Component
{
    public void SetInactive(bool off) => Owner.IsActive = !off;
}
