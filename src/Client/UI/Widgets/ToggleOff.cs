namespace MORV.Client;

/// <summary>Lets a toggle hide this object while it is on: <c>changed="SetInactive"</c>.</summary>
public sealed class ToggleOff : Component
{
    [PublicAPI]
    public void SetInactive(bool off) => Owner.IsActive = !off;
}
