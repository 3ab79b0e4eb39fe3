namespace MORV.Client;

/// <summary>What a new app must be taught before the first scene: the game, its tests and its content check all begin here.</summary>
public static class ClientStart
{
    static ClientStart()
    {
        TypeNames.Add(typeof(TemplateObject).Assembly);
        TypeNames.Add(typeof(GameSession).Assembly);
        TypeNames.Add(typeof(ClientStart).Assembly);
        Layouts.Allow(typeof(ClientStart).Assembly);
        Layouts.AddValue(path => AssetFactory.Instance.FindID(path));
        Layouts.AddValue(MessagePromptData.Parse);
        Layouts.AddValue(MessagePromptButtonData.Parse);
        Layouts.AddValue(PlatformCacheSize.Parse);
        Layouts.AddValue(AlertItem.Group.Parse);
        Layouts.AddValue(TabbedUI.MenuPanelEntry.Parse);
        Layouts.AddValue(Platform.Chat.ChatErrorMessage.Parse);
        Layouts.AddValue(path => AssetFactory.Instance.LoadAsset<CreditsSettings>(path));
        LayoutTexts.Register();
        LayoutSounds.Register();
    }

    /// <summary>
    /// PERF: the first template of each kind takes far longer than all others. Reads those that the title will need, on another thread,
    /// while the window opens; the game then reads its own.
    /// </summary>
    public static void WarmUp(ContentIndex content)
    {
        var templates = new ContentLibrary(content);
        templates.All<TemplateObject>("settings/");
        templates.All<TemplateObject>("audio/banks/");
        templates.All<TemplateObject>("currencies/");
        templates.All<TemplateObject>("progression/");
        templates.Find<ItemFactory>(ItemFactory.ROOT_TID)?.Indexed(templates);
        foreach (var skill in templates.All<CombatantTemplate>("heroes/").SelectMany(hero => hero.m_baseSkills.ActivatableSkills))
            templates.Find<SkillTemplate>(skill.SkillTID);
    }

    /// <param name="artFolder">The pictures and sounds that were made from the content.</param>
    public static void Prepare(ContentIndex content, string artFolder)
    {
        AppStatics.Reset();
        AssetFactory.Instance.Initialize(content, Directory.Exists(artFolder) ? Bundle.Open(artFolder) : null);
        TimeManager.VerifyCreate();
    }
}
