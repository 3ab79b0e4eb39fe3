namespace MORV.Client;

/// <summary>Represents a visual on a child that has its own animator, because that animator's events only reach the child.</summary>
public class AppearanceVisualProxy : Component
{
    public virtual AppearanceVisual? Visual => field ??= Owner.GetAbove<AppearanceVisual>();
}
