namespace MORV.Client;

/// <summary>Stands for a visual on a child that has an animator of its own, whose events only reach that child.</summary>
public class AppearanceVisualProxy : Component
{
    public virtual AppearanceVisual? Visual => field ??= Owner.GetAbove<AppearanceVisual>();
}
