namespace MORV.Client;

/// <summary>The details of one passive talent of a hero.</summary>
public sealed class PassiveTalentInspectorUI : Component
{
    [FromLayout] private readonly TalentEntry m_talentEntry = null!;

    public static PassiveTalentInspectorUI? OpenUI(TalentEntry.EntryInitData? talent)
    {
        if (talent is null
            || UIManager.OpenTracked<PassiveTalentInspectorUI>(MORVUISettings.Instance.PassiveTalentInspectorUITID) is not { } screen)
            return null;
        screen.m_talentEntry.Initialize(talent, unlockInProgress: false);
        return screen;
    }

    public void CloseUI() => UIManager.CloseUI(this);

    [FromLayout]
    public void HideSkillDetails() => CloseUI();
}
