using MORV.Tests;
using Platform.Networking;
using Platform.UnitTestFramework.Tools;
using static MORV.Shared.LargePersistObjectHelper;

namespace MORV.UseCases;

[Trait("Category", "Use Cases")]
[Trait("Category", "Environment")]
public sealed class LargePersistObjectTestCases() : MORVPlayModeTestFixture(timeScale: 1)
{
    [OvernightTheory(DisplayName = "Overnight: creation and deletion of large persist objects")]
    [InlineData(ByteSize.TwoMB)]
    [InlineData(ByteSize.FourMB)]
    [InlineData(ByteSize.SixMB)]
    [InlineData(ByteSize.EightMB)]
    [InlineData(ByteSize.TenMB)]
    [InlineData(ByteSize.TwoMB | ByteSize.FourMB | ByteSize.SixMB)]
    [InlineData(ByteSize.FourMB | ByteSize.TenMB)]
    [InlineData(ByteSize.SixteenMB)]
    [InlineData(ByteSize.AllMB)]
    public void TestPersistObjects(ByteSize size) => new TestSubject(Game, size).BeginTest();

    private sealed class TestSubject(GameRig game, ByteSize size)
    {
        private string Sizes => UnitTestHelpers.EnumToString(size, isBitwise: true)!;

        public void BeginTest()
        {
            Assert.False(LoadPersistObject(), $"{Sizes} - Persist Object already exists");
            var created = Ask<CreateLargePersistObjectResponseMessage>(answered =>
                TestCasesManager.Instance.CreateLargePersistObjects(answered, new(size)));
            Check(created.CreatedSize, "create");
            Reload();
            Assert.True(LoadPersistObject(), $"{Sizes} - Persist Object wasn't loaded");
            game.AssertInStep();

            var deleted = Ask<DeleteLargePersistObjectResponseMessage>(answered =>
                TestCasesManager.Instance.DeleteLargePersistObjects(answered, new(size)));
            Check(deleted.DeletedSize, "delete");
            Reload();
            Assert.False(LoadPersistObject(), $"{Sizes} - Persist Object still exists");
        }

        /// <returns>False if one of them is missing from the player's save, or incomplete.</returns>
        private bool LoadPersistObject() => LoadSaveData(size) is { Count: > 0 } all && all.TrueForAll(wanted =>
        {
            wanted.EnsureValid();
            return game.Session.GetSaveDataByObjectName<LargePersistObject>(wanted.PersistObjectName) is { } held
                && UnitTestHelpers.GetVariable<string>(held, "m_data") == UnitTestHelpers.GetVariable<string>(wanted, "m_data");
        });

        private static List<LargePersistObject> LoadSaveData(ByteSize size)
        {
            List<LargePersistObject> wanted = [];
            Add<TestCases2MBPersistObject>(IsTwoMB(size));
            Add<TestCases4MBPersistObject>(IsFourMB(size));
            Add<TestCases6MBPersistObject>(IsSixMB(size));
            Add<TestCases8MBPersistObject>(IsEightMB(size));
            Add<TestCases10MBPersistObject>(IsTenMB(size));
            Add<TestCases16MBPersistObject>(IsSixteenMB(size));
            return wanted;

            void Add<T>(bool isWanted) where T : LargePersistObject, new() => wanted.AddRange(isWanted ? [new T()] : []);
        }

        /// <summary>An object that wasn't requested is an error, too.</summary>
        private void Check(ByteSize answered, string what) => Assert.Empty(string.Concat(
            LoadSaveData(answered ^ size).Select(wrong => $"{SizeOf(wrong)} Persist Object {what} failed\n")));

        /// <returns>A size such as "2MB".</returns>
        private static string SizeOf(LargePersistObject one) => one.GetType().Name.Replace("TestCases", "").Replace("PersistObject", "");

        private T Ask<T>(Action<Action<ServiceClient.ServiceResponse?>> send) where T : PlayerDataResponseMessage
        {
            var isAnswered = false;
            ServiceClient.ServiceResponse? response = null;
            send(answer =>
            {
                isAnswered = true;
                response = answer;
            });
            game.RunUntil(() => isAnswered);
            Assert.True(response is not null, "Server gave null response");
            Assert.True(response.StatusCode == 0, "None OK response received");
            var answer = response.Get<T>();
            Assert.True(answer is not null, "Server gave unexpected response");
            Assert.True(answer.Status == PlayerDataResponseStatus.None, "Unexpected service response");
            return answer;
        }

        private void Reload()
        {
            var isLoading = true;
            SaveDataManager.OnPlayerDataLoaded += OnPlayerDataLoaded;
            MORVPersistManager.Instance!.ReloadPlayerData();
            game.RunUntil(() => !isLoading);
            SaveDataManager.OnPlayerDataLoaded -= OnPlayerDataLoaded;

            void OnPlayerDataLoaded() => isLoading = false;
        }
    }
}
