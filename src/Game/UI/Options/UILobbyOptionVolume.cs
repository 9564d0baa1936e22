using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A volume: a slider, and an icon that mutes the sound and keeps the volume.</summary>
public sealed class UILobbyOptionVolume : Component
{
    public OP_KEY key;

    /// <summary>The option that switches the sound on or off.</summary>
    public OP_KEY keySwitch;
    public Text txtTitle;
    public Text txtVol;
    public Slider slider;
    public Node objBar;
    public ButtonObject btnVol;
    public Image imgIcon;

    /// <summary>Crosses the icon out while the sound is off.</summary>
    public Image imgOff;

    public void Init(Action changed)
    {
        txtTitle.Value = UILobbyOptionItem.TitleOf(key);
        slider.Change.Add(value =>
        {
            if (value == ins.GetOption(key))
                return;
            ins.dicOption![key] = value;
            Refresh();
            changed();
        });
        btnVol.btn.Click.Add(() =>
        {
            ins.dicOption![keySwitch] = PLAY_DATA.ins.IsOn(keySwitch) ? 0 : SwitchedOn;
            Refresh();
            changed();
        });
    }

    /// <summary>Shows the volume as it is now.</summary>
    public void SetData()
    {
        slider.Value = ins.GetOption(key);
        Refresh();
    }

    /// <summary>Tells which sounds the volume is for.</summary>
    public void OnClickDesc() => UILobbyOptionItem.ShowDesc(key);

    void Refresh()
    {
        float volume = ins.GetOption(key);
        bool isMuted = volume == 0 || !PLAY_DATA.ins.IsOn(keySwitch);
        txtVol.Value = $"{MathF.Round(volume * 100)}";
        objBar.SetActive(!isMuted);
        imgOff.SetActive(isMuted);
        txtVol.Color = imgIcon.Color = imgOff.Color = isMuted ? Color.Named("dim") : Color.White;
        UIOption.SetVolumes();
    }
}
