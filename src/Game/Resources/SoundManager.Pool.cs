using Vimra.Engine;

namespace Vimra.Game;

public partial class SoundManager
{
    /// <summary>An object that nobody uses, shown and ready to play. Once it is hidden it goes to others.</summary>
    public AudioObject GetAudioObject()
    {
        var it = m_Sources.NextFree();
        // The last user may have moved it to a place that is hidden by now.
        if (it.Node.Parent != Node)
            it.Node.SetParent(Node, keepPlace: false);
        it.SetActive(true);
        return it;
    }

    /// <summary>Takes an object out of the pool: its user keeps it and plays on it as it likes.</summary>
    public void AudioObjectListRemove(AudioObject audioobj)
    {
        m_Sources.GiveAway(audioobj);
        if (!m_SourcesUI.Contains(audioobj))
            m_SourcesUI.Add(audioobj);
    }

    /// <summary>Ends all effects and forgets all clips: at a change of scene.</summary>
    public void ClearAudioObject()
    {
        m_Sources.Clear();
        foreach (var it in m_SourcesUI)
            World.Destroy(it == null ? null : it.Node);
        m_SourcesUI.Clear();
        ClearSound();
        SuperpositionsInit();
        // The caller that has faded everything out may be gone.
        if (isFadedOut)
            AllSoundFadeIn(0);
    }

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

    TemplatePool<AudioObject> m_Sources;

    // Kept by their users.
    readonly List<AudioObject> m_SourcesUI = [];

    IEnumerable<AudioObject> Playing() =>
        m_Sources.All.Concat(m_SourcesUI).Where(static it => it != null && it.Node.IsActive);
}
