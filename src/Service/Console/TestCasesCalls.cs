using static MORV.Shared.LargePersistObjectHelper;

namespace MORV.Service;

/// <summary>Lets developers test how large a save can get.</summary>
[Api(TEST_CASES_API, Developer = true)]
internal sealed class TestCasesCalls(Call call)
{
    private static readonly Dictionary<ByteSize, Func<LargePersistObject>> sm_kinds = new()
    {
        [ByteSize.TwoMB] = () => new TestCases2MBPersistObject(),
        [ByteSize.FourMB] = () => new TestCases4MBPersistObject(),
        [ByteSize.SixMB] = () => new TestCases6MBPersistObject(),
        [ByteSize.EightMB] = () => new TestCases8MBPersistObject(),
        [ByteSize.TenMB] = () => new TestCases10MBPersistObject(),
        [ByteSize.SixteenMB] = () => new TestCases16MBPersistObject(),
    };

    public CreateLargePersistObjectResponseMessage CreateLargePersistObjects(CreateLargePersistObjectRequestMessage asked)
    {
        var answer = new CreateLargePersistObjectResponseMessage();
        foreach (var (size, make) in sm_kinds.Where(kind => asked.CreateSize.HasFlag(kind.Key)))
        {
            call.Session.AddSaveData(make());
            answer.CreatedSize |= size;
        }
        return answer;
    }

    public DeleteLargePersistObjectResponseMessage DeleteLargePersistObjects(DeleteLargePersistObjectRequestMessage asked)
    {
        var answer = new DeleteLargePersistObjectResponseMessage();
        foreach (var (size, make) in sm_kinds.Where(kind => asked.DeleteSize.HasFlag(kind.Key)))
        {
            if (call.Session.RemoveSaveData(make().PersistObjectName))
                answer.DeletedSize |= size;
        }
        return answer;
    }
}
