using Vimra.Engine;

namespace Vimra.Game;

public partial class SoundManager
{
    /// <summary>An object that nobody uses, shown and ready to play.</summary>
    public AudioObject GetAudioObject()
    {
        CheckNullObjdect();
        foreach (var it in m_Sources)
            if (!it.Node.IsActive)
            {
                it.SetActive(true);
                return it;
            }
        var made = Template.Make<AudioObject>("sounds/AudioObject", Node);
        m_Sources.Add(made);
        return made;
    }

    /// <summary>The user keeps this object and plays on it as it likes; it goes to nobody else.</summary>
    public void AudioObjectListRemove(AudioObject audioobj)
    {
        m_Sources.Remove(audioobj);
        if (!m_SourcesUI.Contains(audioobj))
            m_SourcesUI.Add(audioobj);
    }

    /// <summary>Ends all effects and forgets all clips: at a change of scene.</summary>
    public void ClearAudioObject()
    {
        foreach (var it in m_Sources.Concat(m_SourcesUI))
            World.Destroy(it == null ? null : it.Node);
        m_Sources.Clear();
        m_SourcesUI.Clear();
        ClearSound();
        SuperpositionsInit();
    }

    /// <summary>Forgets objects that were destroyed with the node they had been moved to.</summary>
    public void CheckNullObjdect() => m_Sources.RemoveAll(static it => it == null);

    /// <summary>Holds all effects. The music goes on.</summary>
    public void SoundPause()
    {
        foreach (var it in Playing())
            it.m_AudioSource.Pause();
    }

    public void SoundUnPause()
    {
        foreach (var it in Playing())
            it.m_AudioSource.Resume();
    }

    readonly List<AudioObject> m_Sources = [];

    // Kept by their users.
    readonly List<AudioObject> m_SourcesUI = [];

    IEnumerable<AudioObject> Playing() =>
        m_Sources.Concat(m_SourcesUI).Where(static it => it != null && it.Node.IsActive);
}
