using static MORV.Shared.LargePersistObjectHelper;

namespace MORV.Client;

// Commands that test how large a save may get. The containers appear and disappear when the save is next loaded in full.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "Tests Creation of a 2MB Persist Object")]
    private void TestCreate2MBPersistObject() => CreatePersistObject(ByteSize.TwoMB);

    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "Tests Delete of a 2MB Persist Object")]
    private void TestDelete2MBPersistObject() => DeletePersistObject(ByteSize.TwoMB);

    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "Tests Creation of a 4MB Persist Object")]
    private void TestCreate4MBPersistObject() => CreatePersistObject(ByteSize.FourMB);

    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "Tests Delete of a 4MB Persist Object")]
    private void TestDelete4MBPersistObject() => DeletePersistObject(ByteSize.FourMB);

    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "Tests Creation of a 6MB Persist Object")]
    private void TestCreate6MBPersistObject() => CreatePersistObject(ByteSize.SixMB);

    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "Tests Delete of a 6MB Persist Object")]
    private void TestDelete6MBPersistObject() => DeletePersistObject(ByteSize.SixMB);

    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "Tests Creation of a 8MB Persist Object")]
    private void TestCreate8MBPersistObject() => CreatePersistObject(ByteSize.EightMB);

    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "Tests Delete of a 8MB Persist Object")]
    private void TestDelete8MBPersistObject() => DeletePersistObject(ByteSize.EightMB);

    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "Tests Creation of a 10MB Persist Object")]
    private void TestCreate10MBPersistObject() => CreatePersistObject(ByteSize.TenMB);

    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "Tests Delete of a 10MB Persist Object")]
    private void TestDelete10MBPersistObject() => DeletePersistObject(ByteSize.TenMB);

    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "Tests Creation of a 16MB Persist Object")]
    private void TestCreate16MBPersistObject() => CreatePersistObject(ByteSize.SixteenMB);

    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "Tests Delete of a 16MB Persist Object")]
    private void TestDelete16MBPersistObject() => DeletePersistObject(ByteSize.SixteenMB);

    private static void CreatePersistObject(ByteSize size) =>
        TestCasesManager.Instance.CreateLargePersistObjects(null, new(size));

    private static void DeletePersistObject(ByteSize size) =>
        TestCasesManager.Instance.DeleteLargePersistObjects(null, new(size));
}
