namespace MORV.Client;

/// <summary>One skill on a sheet of its own.</summary>
public sealed class SkillInspectorUI : Component
{
    private readonly SkillDetailsPanel m_skillDetails = null!;

    /// <param name="progress">Null: as a new hero has it.</param>
    public static void OpenUI(SkillTemplate skill, ProgressionSaveData? progress = null) =>
        UIManager.OpenTracked<SkillInspectorUI>(MORVUISettings.Instance.m_skillInspectorUITID)?.m_skillDetails.Initialize(
            skill,
            progress ?? ProgressionMappingTemplate.CreateStartingProgress(skill.ProgressionMappingTID, GameManager.Session.Loader));

    private void HideSkillDetails() => UIManager.CloseUI(this);
}

internal sealed class SkillOnScreen(SkillTemplate it) : OnScreen<SkillTemplate>(it), IInspects
{
    public void ShowGenericInspector() => SkillInspectorUI.OpenUI(It);
}
