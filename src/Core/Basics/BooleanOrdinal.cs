/// <summary>A reference-counted flag: it stays true until everyone who has set it has cleared it again.</summary>
public struct BooleanOrdinal
{
    private int m_counter;

    public bool Value
    {
        readonly get => m_counter > 0;
        set => m_counter = Math.Max(0, m_counter + (value ? 1 : -1));
    }

    public static implicit operator bool(BooleanOrdinal flag) => flag.Value;
}
