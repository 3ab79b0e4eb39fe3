namespace MORV.Client;

// The stages of the boot, and the reasons for which they may have to wait.
public abstract partial class UIPatching
{
    public enum Stage
    {
        Completed = -2,
        Error,

        /// <summary>Used for a stall that holds every stage.</summary>
        None,

        Initialize,
        LoadPlayerBundles,
        Load_Localization_PrePatch,
        Load_Localization_PrePatchComplete,
        ReachabilityCheck,
        Confirm_PrivacyPolicy,
        CheckClientOutOfDate,
        Check_Login,
        Verify_Login,
        Load_Login,
        InitialLogin,
        CheckForPatchOnWeb,
        Check_PatchingExperience,
        Verify_PatchingExperience,
        Load_Localization_PostPatch,
        Load_Localization_PostPatchComplete,
        Load_PatchingExperience,
        Check_MainGame,
        Verify_MainGame,
        Check_GDSUpdateOnWeb,
        Verify_GDSUpdateOnWeb,
        Check_Cinematic,
        Load_MainGame,
        Check_Content,
        Verify_Content,
        GameInitialize,
        GameStart,
        EndStep,
    }

    public enum Stall
    {
        None,
        UserInput,
        StringsLoad,
        Event,
        Cinematic,
        LoadBundles,
        AsyncCode,
        ReachabilityCheck,
        PrivacyPolicyNotice,
        LoggingIn,
    }

    /// <summary>Everything that the boot is waiting for. The same entry can be in the list several times.</summary>
    public sealed class StallList
    {
        private readonly List<(Stage Stage, Stall Stall)> m_entries = [];

        public void Add(Stall stall) => Add(Stage.None, stall);

        public void Add(Stage stage, Stall stall) => m_entries.Add((stage, stall));

        public void Remove(Stall stall) => Remove(Stage.None, stall);

        /// <summary>Removes one such entry, if there is one.</summary>
        public void Remove(Stage stage, Stall stall) => m_entries.Remove((stage, stall));

        public bool IsReady(Stage stage) => !m_entries.Exists(entry => entry.Stage == Stage.None || entry.Stage == stage);

        public override string ToString() => string.Join(", ", m_entries.Select(entry => $"{entry.Stage}.{entry.Stall}"));
    }
}
