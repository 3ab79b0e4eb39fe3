namespace MORV.Shared;

/// <summary>A container filled with letters, to test whether a save can grow that large. Only developers' saves have any.</summary>
/// <param name="size">The number of letters, each of which takes one byte.</param>
public abstract class LargePersistObject(string name, int size) : CGSSaveData
{
    public const int MB = 1 << 20;

    private string? m_data;

    public sealed override string PersistObjectName => name;

    public sealed override void EnsureValid() => m_data ??= new('a', size);
}

public sealed class TestCases2MBPersistObject() : LargePersistObject(OBJECT_NAME, SIZE)
{
    public const string OBJECT_NAME = "TestCasesTwoMB";
    public const int SIZE = 2 * MB;
}

public sealed class TestCases4MBPersistObject() : LargePersistObject(OBJECT_NAME, SIZE)
{
    public const string OBJECT_NAME = "TestCasesFourMB";
    public const int SIZE = 4 * MB;
}

public sealed class TestCases6MBPersistObject() : LargePersistObject(OBJECT_NAME, SIZE)
{
    public const string OBJECT_NAME = "TestCasesSixMB";
    public const int SIZE = 6 * MB;
}

public sealed class TestCases8MBPersistObject() : LargePersistObject(OBJECT_NAME, SIZE)
{
    public const string OBJECT_NAME = "TestCasesEightMB";
    public const int SIZE = 8 * MB;
}

public sealed class TestCases10MBPersistObject() : LargePersistObject(OBJECT_NAME, SIZE)
{
    public const string OBJECT_NAME = "TestCasesTenMB";
    public const int SIZE = 10 * MB;
}

public sealed class TestCases16MBPersistObject() : LargePersistObject(OBJECT_NAME, SIZE)
{
    public const string OBJECT_NAME = "TestCasesSixteenMB";
    public const int SIZE = 16 * MB;
}
