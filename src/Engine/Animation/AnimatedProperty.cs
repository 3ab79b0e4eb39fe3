namespace Engine;

/// <summary>One animated property, as up to four numbers.</summary>
internal sealed class AnimatedProperty(SceneObject target, string property, PropertyAccessor access)
{
    private readonly bool m_isPlace = property == "position";
    private Vector4 m_rest = access.Get();
    private Vector4 m_written = access.Get();
    private Vector4 m_next;
    private int m_touched;

    public SceneObject Target => target;
    public string Property => property;

    public void Begin() => m_touched = 0;

    /// <summary>Blends in the value of a clip. Positions are relative to where the object is without the clip, everything else is absolute.</summary>
    public void Mix(int lane, float value, float weight)
    {
        if (m_touched == 0)
            Follow();
        var isFirst = (m_touched & 1 << lane) == 0;
        m_touched |= 1 << lane;
        var from = isFirst ? m_rest[lane] : m_next[lane];
        var to = m_isPlace ? m_rest[lane] + value : value;
        m_next[lane] = from + (to - from) * weight;
    }

    public void Write()
    {
        if (m_touched == 0 || m_next == m_written || target.IsDestroyed)
            return;
        access.Set(m_next);
        // Keep the value as it reads back, because a colour or an angle may come out slightly different.
        m_written = access.Get();
    }

    public void Restore()
    {
        if (!target.IsDestroyed)
            access.Set(m_rest);
    }

    /// <summary>Takes over changes that other code has made meanwhile, such as a list that moves its rows. The clip moves along.</summary>
    private void Follow()
    {
        var now = access.Get();
        if (m_isPlace)
            m_rest += now - m_written;
        m_written = m_next = now;
    }
}
