namespace MORV.Client;

/// <summary>A place on a screen that a hero's entry can be put on.</summary>
public sealed class CharacterEntryDropTarget : Component
{
    private const string SHAKE_BOOL_NAME = "bShake";

    private readonly Animator? m_animator;
    private int m_index;

    /// <summary>Which of the places it is.</summary>
    public int Index { get => m_index; set => m_index = value; }

    /// <summary>It trembles for as long as it is told to.</summary>
    public void Shake(bool value) => UIUtils.SetBool(m_animator, SHAKE_BOOL_NAME, value);
}
