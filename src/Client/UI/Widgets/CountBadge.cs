namespace MORV.Client;

/// <summary>The red seal on a button that says how many things wait behind it. With none it is hidden.</summary>
public abstract class CountBadge : Component
{
    private const int MOST = 99;

    private readonly SceneObject m_badge = null!;
    private readonly Label m_count = null!;

    protected void Show(int count)
    {
        m_badge.IsActive = count > 0;
        m_count.SetNumber(Math.Min(count, MOST));
    }
}
