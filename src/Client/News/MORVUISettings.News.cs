namespace MORV.Client;

public sealed partial class MORVUISettings
{
    /// <summary>The requirements for breaking news to open by itself.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_breakingNewsRequirementsTID;
}
