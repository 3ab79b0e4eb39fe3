namespace Engine;

/// <summary>One property that clips move, as up to four numbers.</summary>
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

    /// <summary>A place is counted from where the object stands without the clip; everything else is as written.</summary>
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
        // As it reads back: a colour or an angle may come out a little different.
        m_written = access.Get();
    }

    public void Restore()
    {
        if (!target.IsDestroyed)
            access.Set(m_rest);
    }

    /// <summary>Somebody else has moved it meanwhile, as a list its rows: the clip goes along.</summary>
    private void Follow()
    {
        var now = access.Get();
        if (m_isPlace)
            m_rest += now - m_written;
        m_written = m_next = now;
    }
}
