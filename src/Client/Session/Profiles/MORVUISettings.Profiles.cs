namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_playerInspectorUITID;

    /// <summary>A <see cref="PublicPlayerDataPanel"/> as the row of a list.</summary>
    [TemplateIDField(Required = true)] public int m_playerRowTID;
}
