namespace MORV.Client;

/// <summary>A member of an enumeration.</summary>
public sealed class CSRParameterEnum(Type enumType) : CSRParameterEnumerable
{
    private readonly Type m_enumType = enumType;

    public override void Refresh(Action<string>? callback)
    {
        if (m_enumType is not { IsEnum: true })
            return;
        var members = Enum.GetValues(m_enumType).Cast<Enum>().OrderBy(Convert.ToDecimal).ToList();
        if (members.Count > 0)
            CacheValues(members);
    }
}
