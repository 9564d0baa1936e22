using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A flip-book: sprites one after the other, and a pause on the first one before it begins again.</summary>
public sealed class SpriteAnimation : Component
{
    public Image m_Image;
    public string[] m_SpriteNames = [];

    /// <summary>Seconds for each sprite.</summary>
    public float m_Showtime = 0.1f;

    /// <summary>Seconds for the pause.</summary>
    public float m_Delay;

    public void Play()
    {
        isPlaying = true;
        time = 0;
    }

    /// <summary>Stays on the sprite that is shown.</summary>
    public void Stop() => isPlaying = false;

    protected override void OnUpdate()
    {
        if (!isPlaying || m_SpriteNames.Length == 0)
            return;
        float round = m_SpriteNames.Length * m_Showtime + m_Delay;
        int frame = (int)(time / m_Showtime);
        m_Image.SpriteName = m_SpriteNames[frame < m_SpriteNames.Length ? frame : 0];
        time = (time + Time.Delta) % round;
    }

    bool isPlaying;
    float time;
}
