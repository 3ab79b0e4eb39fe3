namespace MORV.Client;

/// <summary>Compares the level that the library's sheet previews, counted from 0; -1 while another tab is open.</summary>
public sealed class LevelUpPreviewRequirement : ReqNumeric
{
    public override bool ValidateRequirement(EventParticipant participant) => GameManager.IsUsable;

    protected override float? GetNumericArgument(EventParticipant participant) =>
        UIManager.HasInstance ? UIManager.Instance.GetUI<CharacterLibraryUI>()?.PreviewLevelIndex : null;
}
