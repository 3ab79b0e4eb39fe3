namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_summoningUITID;
    [TemplateIDField(Required = true)] public int m_summoningTeaserUITID;
    [TemplateIDField(Required = true)] public int m_summoningScrollRenderUITID;
    [TemplateIDField(Required = true)] public int m_summoningRevealUITID;
    [TemplateIDField(Required = true)] public int m_summoningSummaryUITID;
    [TemplateIDField(Required = true)] public int m_summoningHistoryUITID;
}
