namespace MORV.Client;

/// <summary>A template in a list to pick from.</summary>
public sealed class CSRParamTemplateEntry : Component
{
    private string m_name = "";
    private int m_tid;
    private Action<int>? m_onClick;

    [PublicAPI]
    public void Initialize(string name, int tid, Action<int>? onClick)
    {
        m_name = name;
        m_tid = tid;
        m_onClick = onClick;
        Text_Extension.SetText(Owner.GetBelow<Label>(inactiveToo: true), m_name);
    }

    [PublicAPI]
    public void OnButtonPressed() => m_onClick?.Invoke(m_tid);
}
