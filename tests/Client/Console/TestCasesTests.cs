using Platform.Guilds;
using Platform.Login;
using static MORV.Shared.LargePersistObjectHelper;

namespace MORV.Tests;

/// <summary>How a developer tests saves: with large containers, and by creating and deleting accounts.</summary>
public sealed class TestCasesTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_large_container_arrives_with_the_next_load_and_can_be_removed_again()
    {
        var created = Ask<CreateLargePersistObjectResponseMessage>(answered =>
            TestCasesManager.Instance.CreateLargePersistObjects(answered, new(ByteSize.TwoMB | ByteSize.SixteenMB)));
        Assert.Equal(ByteSize.TwoMB | ByteSize.SixteenMB, created.CreatedSize);
        Load();
        Assert.Equal((true, false, true), (Holds<TestCases2MBPersistObject>(), Holds<TestCases4MBPersistObject>(), Holds<TestCases16MBPersistObject>()));
        m_game.AssertInStep();

        var deleted = Ask<DeleteLargePersistObjectResponseMessage>(answered =>
            TestCasesManager.Instance.DeleteLargePersistObjects(answered, new(ByteSize.AllMB)));
        Assert.Equal(ByteSize.TwoMB | ByteSize.SixteenMB, deleted.DeletedSize);
        Load();
        Assert.False(Holds<TestCases16MBPersistObject>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_using_test_accounts_the_developer_returns_to_their_own_account(bool isKilled)
    {
        m_game.Restart(logIn: false);
        m_game.Launch();
        m_game.Arrange(call => call.Changes.Give(AccountingHelpers.GEMS_CURRENCY, 77));
        var own = LoginIDs.GetAll();
        var gems = Gems;

        for (var account = 0; account < 2; account++)
        {
            var former = LoginIDs.CID;
            Run(LoginClient.Instance.GenerateCID());
            Assert.NotEqual(former, LoginIDs.CID);
            Assert.NotEqual(gems, Gems);
        }
        if (isKilled)
        {
            m_game.Restart(logIn: false);
            m_game.Launch();
        }
        else
        {
            Run(LoginClient.Instance.ReturnToOwner());
        }

        Assert.Equal((own, gems), (LoginIDs.GetAll(), Gems));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_guild_gets_new_members_and_the_developer_keeps_their_account()
    {
        m_game.Restart(logIn: false);
        m_game.Launch();
        _ = new TypedConsole(m_game);
        var own = LoginIDs.GetAll();
        var guilds = (CSRParameterOption)CSRCommandProcessor.CommandMap["fillguild"].m_parameters![0];
        guilds.Refresh(null);
        m_game.RunUntil(() => guilds.HasValues);
        var guild = guilds.Values.Select(listed => (GuildInfo)listed.Value!).First(guild => guild.Recruiting == GuildRecruitmentStatus.OPEN);

        CSRCommandProcessor.ProcessCommand($"FillGuild \"{guild.Name}\" 5");
        m_game.App.Run(0.3f); // in the middle of the first login
        CSRCommandProcessor.ProcessCommand($"FillGuild \"{guild.Name}\" 2");
        m_game.RunUntil(() => Runnable.TrackedCount("FillGuildWithMembers") == 0, atMost: 60);

        Assert.Equal(2, CSRManager.LogReactor!.Lines.Count(line => line.EndsWith("Member added")));
        Assert.Equal(own, LoginIDs.GetAll());
        Assert.Equal(guild.MemberCount + 2, m_game.Service.Query(database =>
            database.ExecuteScalar<int>("SELECT COUNT(*) FROM guild_stays WHERE GuildID = ? AND \"Left\" = 0", guild.GuildID)));
    }

    private int Gems => m_game.Session.GetBalance(AccountingHelpers.GEMS_CURRENCY);

    private bool Holds<T>() where T : VersionedSaveData => m_game.Session.GetSaveDataByType<T>() is not null;

    private T Ask<T>(Action<Action<Platform.Networking.ServiceClient.ServiceResponse?>> send) where T : class
    {
        T? answer = null;
        send(response => answer = response?.Get<T>());
        m_game.RunUntil(() => answer is not null);
        return answer!;
    }

    private void Run(System.Collections.IEnumerator routine)
    {
        var running = Runnable.Run(routine);
        m_game.RunUntil(() => running is not { IsDone: false }, atMost: 60);
    }

    private void Load()
    {
        var isLoaded = false;
        SaveDataManager.Instance.LoadAll(() => isLoaded = true);
        m_game.RunUntil(() => isLoaded);
    }
}
