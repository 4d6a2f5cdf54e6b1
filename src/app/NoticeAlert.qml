import Orvane.App
import Orvane.Ui

// Shows what a part of the program without a screen of its own has to say.
Alert {
    required property ProgramStore program

    shown: program.notice !== ""
    title: "Orvane"
    text: program.notice
    onDismissed: program.dismissNotice()
}
