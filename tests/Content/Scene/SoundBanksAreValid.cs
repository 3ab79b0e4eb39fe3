namespace MORV.Tests;

/// <summary>A sound bank lists only existing sounds on its own buses, and none that another bank lists.</summary>
internal sealed class SoundBanksAreValid : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var banks = content.All<SoundBank>("audio/banks").ToList();
        var listed = new HashSet<string>();
        foreach (var bank in banks)
        {
            foreach (var (name, group) in bank.m_groups)
            {
                if (!content.Index.Has($"sounds/{name}"))
                    report.Error(bank, nameof(bank.m_groups), $"there is no \"sounds/{name}\"");
                if (!listed.Add(name))
                    report.Error(bank, nameof(bank.m_groups), $"another bank lists \"{name}\" too");
                if (group.m_bus != "" && !bank.m_buses.ContainsKey(group.m_bus))
                    report.Error(group, nameof(group.m_bus), $"the bank has no bus \"{group.m_bus}\"");
            }
        }

        var named = content.All<AnimationEventSoundContainer>("audio/events")
            .SelectMany(container => container.EventSounds)
            .SelectMany(entry => entry.m_soundsToPlay.Concat<SoundGroup>(entry.m_globalSoundsToPlay), (entry, sound) => ((object)entry, sound))
            .Concat(banks.SelectMany(bank => bank.m_events.Values, (bank, sound) => ((object)bank, (SoundGroup)sound)));
        foreach (var (owner, sound) in named)
        {
            var bank = banks.Find(one => one.m_groups.ContainsKey(sound.GroupName)) ?? banks.Find(one => one.name == "global")!;
            if (!content.Index.Has($"sounds/{sound.GroupName}") || sound.BankID != tid.NULL && sound.BankID != bank.TID)
                report.Error(owner, "", $"its bank has no sound \"{sound.GroupName}\"");
        }
    }
}
