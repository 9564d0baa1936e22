/*
 * Tests where each option gets its value: from the table of usual values, from the text kept on
 * the device, or from the server's record of the account. StartWith puts a text on the device and
 * has it read. SendChanges and Restart together follow a change through request, answer and next
 * start, to see whether it was kept.
 */
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>Options that the server keeps, and those that count on this device.</summary>
public sealed class OptionTests : NetTest
{
    public OptionTests()
    {
        // The usual values for an account without a record: health bar on, crosshair 2.
        Tables["GameOption"] = """
            Code,Value,StringId
            IS_INGAME_HP_BAR,1,1
            VIEW_CROSSHAIR_TYPE,2,2
            """;
        ins.dataOption.Init();
        ins.InitOption();
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void The_device_tells_whether_the_player_has_agreed_to_news(int onDevice, bool isOn)
    {
        Preferences.Set(LocalPushManager.PushAdKey, onDevice);
        // The server says the opposite of the device, so the test passes only if the device's
        // value wins.
        ServerOptions.ToWorking(new P_UserData(), new P_UserExtraOptionData { adAgreement = !isOn });
        Assert.Equal(isOn, PLAY_DATA.ins.IsOn(OP_KEY.IS_PUSH_EVENT));
    }

    [Fact]
    public void Options_of_the_account_come_from_the_server()
    {
        // The table has the health bar on and crosshair 2; the record has off (its default) and 1.
        // Seeing the latter shows that the server's values replace the usual ones. ProtectHanger
        // counts the other way round: true makes the hangar not public.
        ServerOptions.ToWorking(
            new P_UserData { ProtectHanger = true },
            new P_UserExtraOptionData { viewCrosshairType = 1 }
        );
        Assert.False(PLAY_DATA.ins.IsOn(OP_KEY.IS_MY_HANGAR_PUBLIC));
        Assert.True(PLAY_DATA.ins.IsOn(OP_KEY.IS_MYINFO_PUBLIC));
        Assert.False(PLAY_DATA.ins.IsOn(OP_KEY.IS_INGAME_HP_BAR));
        Assert.Equal(1, ServerOptions.ToRecord().viewCrosshairType);
    }

    /// <summary>Starts the game with options that were kept on the device.</summary>
    static void StartWith(string text, string version = "0.0009")
    {
        Preferences.Set(UIOption.STR_SAVE_VER, version);
        Preferences.Set(UIOption.STR_SAVE_DATA, text);
        UIOption.Init();
    }

    [Fact]
    public void Kept_options_count_as_far_as_they_are_possible()
    {
        // The impossible size of 9 becomes 1 without spoiling the volume of 0.3 beside it.
        StartWith("""{"list":[{"SOUND_EFFECT_VOLUME":0.3,"SIZE_PLAYER":9}],"dic":{}}""");
        Assert.Equal(0.3f, ins.GetOption(OP_KEY.SOUND_EFFECT_VOLUME));
        Assert.Equal(1, ins.GetOption(OP_KEY.SIZE_PLAYER));
        // A volume of 4000 becomes 1, and the missing "dic" does no harm.
        StartWith("""{"list":[{"SOUND_EFFECT_VOLUME":4000}]}""");
        Assert.Equal(1, ins.GetOption(OP_KEY.SOUND_EFFECT_VOLUME));
    }

    /// <summary>
    /// The whole text is given up even if part of it could be read: the first case has a good
    /// volume of 0.3 after the null, yet 1 is expected.
    /// </summary>
    [Theory]
    [InlineData("""{"list":[null,{"SOUND_EFFECT_VOLUME":0.3}],"dic":null}""")]
    [InlineData("""{"list":null}""")]
    [InlineData("""{"list":[{"SOUND_EFFECT_VOLUME":"loud"}]}""")]
    [InlineData("""{"list":[{"SOUND_EFF""")]
    [InlineData("null")]
    [InlineData("""{"list":[{"SOUND_EFFECT_VOLUME":0.3}]}""", "0.0008")] // an older version
    public void Damaged_options_on_the_device_are_replaced_by_the_usual_ones(string text, string version = "0.0009")
    {
        StartWith(text, version);
        Assert.Equal(Usual, ins.GetOption(OP_KEY.SOUND_EFFECT_VOLUME));
        Assert.Equal(1, ins.GetOption(OP_KEY.SIZE_PLAYER));
        // Options that are saved anew are whole the next time.
        ins.dicOption![OP_KEY.SOUND_EFFECT_VOLUME] = 0.6f;
        // The reset between saving and reading clears 0.6 from memory, so it can come back only
        // from the device.
        UIOption.SaveDataStore();
        ins.ResetOption();
        UIOption.Init();
        Assert.Equal(0.6f, ins.GetOption(OP_KEY.SOUND_EFFECT_VOLUME));
    }

    const float Usual = 1;

    /// <summary>
    /// Changes one option of the device, one of the account, and the agreement to news, and sends them to the server.
    /// </summary>
    static OptionDraft SendChanges()
    {
        UIOption.Init();
        var draft = new OptionDraft();
        // Begin comes before the changes, as the draft tells by its starting point whether
        // something has changed.
        draft.Begin();
        ins.dicOption![OP_KEY.SOUND_EFFECT_VOLUME] = 0.3f;
        ins.dicOption[OP_KEY.IS_INGAME_HP_BAR] = ins.dicOption[OP_KEY.IS_PUSH_EVENT] = 0;
        Assert.True(draft.IsChanged);
        draft.Send(static _ => { });
        return draft;
    }

    /// <summary>Reads the options again, as at the next start of the game.</summary>
    static void Restart()
    {
        // Puts the volume in memory back to 1, so that a 0.3 seen afterwards must have been read
        // from the device.
        ins.dicOption![OP_KEY.SOUND_EFFECT_VOLUME] = Usual;
        UIOption.Init();
    }

    [Fact]
    public void Options_count_when_the_server_has_agreed_even_if_the_player_gives_them_up_meanwhile()
    {
        var draft = SendChanges();
        // Dropped after sending but before the answer: the request is under way, and its outcome
        // still counts.
        draft.Drop();
        Assert.False(draft.IsChanged);
        // The server agrees by sending back the very options it was asked to keep.
        Server.Agree(new S2C_Option { UserOption = Json.Read<C2S_Option>(Server.Last.Body!).UserOption });
        Step();
        Restart();
        Assert.Equal(0.3f, ins.GetOption(OP_KEY.SOUND_EFFECT_VOLUME));
        Assert.False(PLAY_DATA.ins.IsOn(OP_KEY.IS_INGAME_HP_BAR));
        Assert.Equal("0", Preferences.GetString(LocalPushManager.PushAdKey));
    }

    [Fact]
    public void Options_that_the_server_refuses_stay_as_they_were()
    {
        SendChanges().Drop();
        Server.Refuse("SE_DBError");
        Step();
        Restart();
        Assert.Equal(Usual, ins.GetOption(OP_KEY.SOUND_EFFECT_VOLUME));
        Assert.True(PLAY_DATA.ins.IsOn(OP_KEY.IS_INGAME_HP_BAR));
        // Without the server's consent, the agreement to news was not written to the device at
        // all.
        Assert.Equal("", Preferences.GetString(LocalPushManager.PushAdKey));
    }

    [Fact]
    public void A_new_account_gets_what_is_usual()
    {
        var first = ServerOptions.ToRecord();
        Assert.True(first.isInGameHpBar);
        Assert.Equal(2, first.viewCrosshairType);
        Assert.False(first.isInGameButtonSwitch);
    }

    /// <summary>
    /// Codes match in either case, so "kr" finds KR. The unknown "XX" gives way to the device's
    /// "us", and with no match in either, the Default row is told.
    /// </summary>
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
