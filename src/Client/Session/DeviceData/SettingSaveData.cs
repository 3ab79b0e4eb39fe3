namespace MORV.Client;

/// <summary>Whether rude words in the chat are hidden.</summary>
public sealed class SettingSaveData : ClientSaveData
{
    private bool m_isLanguageFiltered = true;

    public override string PersistObjectName => "Setting";

    public bool IsLanguageFiltered { get => m_isLanguageFiltered; set => m_isLanguageFiltered = value; }
}
