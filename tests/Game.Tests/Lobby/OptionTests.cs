using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>Options that the server keeps, and those that count on this device.</summary>
public sealed class OptionTests : NetTest
{
    public OptionTests()
    {
        Tables["GameOption"] = """
            Code,Value,StringId
            IS_INGAME_HP_BAR,1,1
            VIEW_CROSSHAIR_TYPE,2,2
            """;
        ins.dataOption.Init();
        ins.InitOption();
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(0, true)]
    public void News_is_agreed_to_on_the_device(int agreed, bool saysAccount)
    {
        Preferences.Set(LocalPushManager.PushAdKey, agreed);
        ServerOptions.ToWorking(
            new P_UserData { ProtectHanger = true },
            new P_UserExtraOptionData { adAgreement = saysAccount, viewCrosshairType = 1 }
        );
        Assert.Equal(agreed != 0, UIOption.IsOn(OP_KEY.IS_PUSH_EVENT));
        Assert.False(UIOption.IsOn(OP_KEY.IS_MY_HANGAR_PUBLIC));
        Assert.True(UIOption.IsOn(OP_KEY.IS_MYINFO_PUBLIC));
        Assert.False(UIOption.IsOn(OP_KEY.IS_INGAME_HP_BAR));
        Assert.Equal(1, ServerOptions.ToRecord().viewCrosshairType);
    }

    [Theory]
    [InlineData("0.0009", """{"list":[{"SOUND_EFFECT_VOLUME":0.3,"SIZE_PLAYER":9}],"dic":{}}""", 0.3f)]
    [InlineData("0.0009", """{"list":[{"SOUND_EFFECT_VOLUME":4000}]}""", 1)]
    [InlineData("0.0009", """{"list":[null,{"SOUND_EFFECT_VOLUME":0.3}],"dic":null}""", Usual)]
    [InlineData("0.0009", """{"list":null}""", Usual)]
    [InlineData("0.0009", """{"list":[{"SOUND_EFFECT_VOLUME":"loud"}]}""", Usual)]
    [InlineData("0.0009", """{"list":[{"SOUND_EFF""", Usual)]
    [InlineData("0.0009", "null", Usual)]
    [InlineData("0.0008", """{"list":[{"SOUND_EFFECT_VOLUME":0.3}]}""", Usual)]
    public void Damaged_options_on_the_device_are_replaced_by_the_usual_ones(string version, string text, float volume)
    {
        Preferences.Set(UIOption.STR_SAVE_VER, version);
        Preferences.Set(UIOption.STR_SAVE_DATA, text);
        UIOption.Init();
        Assert.Equal(volume, ins.GetOption(OP_KEY.SOUND_EFFECT_VOLUME));
        Assert.Equal(1, ins.GetOption(OP_KEY.SIZE_PLAYER));
        // Options that are saved anew are whole the next time.
        ins.dicOption![OP_KEY.SOUND_EFFECT_VOLUME] = 0.6f;
        UIOption.SaveDataStore();
        ins.ResetOption();
        UIOption.Init();
        Assert.Equal(0.6f, ins.GetOption(OP_KEY.SOUND_EFFECT_VOLUME));
    }

    const float Usual = 1;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Options_count_when_the_server_has_agreed_whatever_the_player_does_meanwhile(bool agrees)
    {
        UIOption.Init();
        var draft = new OptionDraft();
        draft.Begin();
        ins.dicOption![OP_KEY.SOUND_EFFECT_VOLUME] = 0.3f;
        ins.dicOption[OP_KEY.IS_INGAME_HP_BAR] = ins.dicOption[OP_KEY.IS_PUSH_EVENT] = 0;
        Assert.True(draft.IsChanged);
        draft.Send(static _ => { });
        // Not saving after all comes too late.
        draft.Drop();
        Assert.False(draft.IsChanged);
        if (agrees)
            Server.Agree(new S2C_Option { UserOption = Json.Read<C2S_Option>(Server.Last.Body!).UserOption });
        else
            Server.Refuse("SE_DBError");
        Step();
        ins.dicOption[OP_KEY.SOUND_EFFECT_VOLUME] = Usual;
        UIOption.Init();
        Assert.Equal(
            agrees ? (0.3f, false, "0") : (Usual, true, ""),
            (
                ins.GetOption(OP_KEY.SOUND_EFFECT_VOLUME),
                UIOption.IsOn(OP_KEY.IS_INGAME_HP_BAR),
                Preferences.GetString(LocalPushManager.PushAdKey)
            )
        );
    }

    [Fact]
    public void A_new_account_gets_what_is_usual()
    {
        var first = ServerOptions.ToRecord();
        Assert.True(first.isInGameHpBar);
        Assert.Equal(2, first.viewCrosshairType);
        Assert.False(first.isInGameButtonSwitch);
    }

    [Theory]
    [InlineData("kr", "US", "Korea")]
    [InlineData("XX", "us", "United States")]
    [InlineData("", "", "The line")]
    public void The_country_is_the_accounts_else_the_devices(string account, string device, string told)
    {
        Tables["FlagImageData"] = """
            Code,Image,String
            Default,a,The line
            KR,b,Korea
            US,c,United States
            """;
        ins.dataFlagImage.Init();
        Hub.userData.CountryCode = account;
        ins.m_DeviceCountry = device;
        Assert.Equal(told, UIVersionPopup.Country());
    }
}
