namespace MORV.Client;

public static class CombatHelpers_Extension
{
    extension(CombatHelpers)
    {
        /// <summary>Tells the sounds of animations the battle's speed, because some of them would only be noise when it's high.</summary>
        public static void UpdatePlaysAnimationEventSounds(IReadOnlyList<PlaysAnimationEventSounds?>? components, CombatPlaySpeed speed)
        {
            var context = speed switch
            {
                CombatPlaySpeed.OneX => CombatHelpers.ONEX_SOUND_CONTEXT_NAME,
                CombatPlaySpeed.TwoX => CombatHelpers.TWOX_SOUND_CONTEXT_NAME,
                CombatPlaySpeed.FourX => CombatHelpers.FOURX_SOUND_CONTEXT_NAME,
                _ => "",
            };
            for (var i = 0; i < components?.Count; i++)
                components[i]?.ActiveContext = context;
        }

        [PublicAPI]
        public static void UpdateParticleSystems(IEnumerable<Particles?> systems, CombatPlaySpeed speed) =>
            CombatHelpers.UpdateParticleSystems(systems, speed switch { CombatPlaySpeed.FourX => 4f, CombatPlaySpeed.TwoX => 2f, _ => 1f });

        public static void UpdateParticleSystems(IEnumerable<Particles?> systems, float speed)
        {
            foreach (var particles in systems)
                particles?.Speed = speed;
        }

        public static void SetParticleSystemsPaused(IEnumerable<Particles?> systems, bool paused)
        {
            foreach (var particles in systems)
            {
                if (paused)
                    particles?.Pause();
                else
                    particles?.Play();
            }
        }
    }
}
